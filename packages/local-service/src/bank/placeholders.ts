import {
  type GraphQLOutputType,
  getNullableType,
  isAbstractType,
  isEnumType,
  isListType,
  isNonNullType,
  isObjectType,
} from 'graphql';
import { newId } from './ids';
import { schema } from './schema';

/** Something of a type with all that it can't do without, and nothing behind it. */
function placeholderOf(outputType: GraphQLOutputType): unknown {
  const type = getNullableType(outputType);
  if (isListType(type)) return [];
  if (isEnumType(type)) return type.getValues()[0]?.name;
  if (isAbstractType(type)) {
    const [first] = schema.getPossibleTypes(type);
    return first && { __typename: first.name, ...(placeholderOf(first) as object) };
  }
  if (!isObjectType(type)) return type.name === 'Boolean' ? false : newId();
  return Object.fromEntries(
    Object.values(type.getFields())
      .filter((field) => isNonNullType(field.type))
      .map((field) => [field.name, placeholderOf(field.type)]),
  );
}

/** The answer of a mutation that names what it made, though nothing was made. */
export function answerWithIds(mutation: string): object {
  const payload = getNullableType(schema.getMutationType()?.getFields()[mutation]?.type);
  if (!isObjectType(payload)) return {};
  return Object.fromEntries(
    Object.values(payload.getFields()).map(({ name, type }) => [name, placeholderOf(type)]),
  );
}
