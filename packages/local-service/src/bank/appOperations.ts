import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { type DefinitionNode, type OperationDefinitionNode, parse, print, visit } from 'graphql';

const folder = path.join(__dirname, '../../../../src/api');
const definitions = readdirSync(folder, { recursive: true })
  .map(String)
  .filter((file) => file.endsWith('.graphql') && file !== 'schema.graphql')
  .flatMap((file) =>
    parse(readFileSync(path.join(folder, file), 'utf8')).definitions.map((definition) => ({
      client: path.dirname(file),
      definition,
    })),
  );
const nameOf = (definition: DefinitionNode) =>
  'name' in definition ? definition.name?.value : undefined;

/** An operation's text with all the fragments that it spreads. */
function textOf(operation: DefinitionNode): string {
  const parts = new Set([operation]);
  for (const part of parts)
    visit(part, {
      FragmentSpread({ name }) {
        const found = definitions.find(({ definition }) => nameOf(definition) === name.value);
        if (found) parts.add(found.definition);
      },
    });
  return [...parts].map(print).join('\n');
}

export interface AppOperation {
  name: string;
  /** The folder of the client that sends it. */
  client: string;
  definition: OperationDefinitionNode;
  text: string;
}

/** All that the app asks of the bank, for tests to ask the same. */
export const appOperations: AppOperation[] = definitions.flatMap(({ client, definition }) =>
  definition.kind === 'OperationDefinition'
    ? { client, definition, name: nameOf(definition) ?? '', text: textOf(definition) }
    : [],
);
