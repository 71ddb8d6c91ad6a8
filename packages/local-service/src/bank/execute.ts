import {
  type DocumentNode,
  type ExecutionResult,
  execute,
  GraphQLError,
  getOperationAST,
  parse,
  validate,
} from 'graphql';
import type { Mutation, Query } from './api.generated';
import { schema } from './schema';

/** The fields that one endpoint offers, each with what answers it. */
export type RootFields = Partial<Query & Mutation>;

export interface Operation {
  name: string;
  document: DocumentNode;
  variables: Record<string, unknown>;
  isMutation: boolean;
  /** The names of the root fields that it asks for. */
  fields: string[];
}

/** Reads what the app sends in the body of a request. */
export function readOperation(body: {
  operationName: string;
  query: string;
  variables?: Record<string, unknown>;
}): Operation {
  const document = parse(body.query);
  const definition = getOperationAST(document, body.operationName);
  const selections = definition?.selectionSet.selections ?? [];
  return {
    name: body.operationName,
    document,
    variables: body.variables ?? {},
    isMutation: definition?.operation === 'mutation',
    fields: selections.flatMap((field) => (field.kind === 'Field' ? field.name.value : [])),
  };
}

export async function run(operation: Operation, rootValue: RootFields): Promise<ExecutionResult> {
  const { name, document, variables, fields } = operation;
  const missing = fields
    .filter((field) => field !== '__typename' && !(field in rootValue))
    .map((field) => new GraphQLError(`There is no field "${field}" at this address`));
  const refusals = [...validate(schema, document), ...missing];
  const answer = refusals.length
    ? { errors: refusals }
    : await execute({
        schema,
        document,
        rootValue,
        variableValues: variables,
        operationName: name,
      });
  // Errors that a customer can cause have a code. One without it means that the app's operation
  // doesn't fit the schema or that a resolver failed.
  const faults = answer.errors?.filter(({ extensions }) => !extensions.code) ?? [];
  if (faults.length > 0)
    console.error(`${name}: ${faults.map(({ message }) => message).join(' ')}`);
  return answer;
}
