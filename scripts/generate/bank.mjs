import {
  buildSchema,
  isEnumType,
  isInputObjectType,
  isInterfaceType,
  isListType,
  isNonNullType,
  isObjectType,
  isScalarType,
  isUnionType,
} from 'graphql';
import { readText, writeChanged } from '../files.mjs';

const scalars = { Int: 'number', Float: 'number', Boolean: 'boolean', JSON: 'unknown' };

/** Writes down, from the API's schema, what the local bank has to answer with. */
export default function bank() {
  const schema = buildSchema(readText('src/api/schema.graphql'));

  const plain = (type) => {
    if (isNonNullType(type)) return plain(type.ofType);
    if (isListType(type)) return `${typeOf(type.ofType)}[]`;
    return isScalarType(type) ? (scalars[type.name] ?? 'string') : type.name;
  };
  const typeOf = (type) => (isNonNullType(type) ? plain(type) : `Maybe<${plain(type)}>`);
  const mark = (type) => (isNonNullType(type) ? '' : '?');
  const members = (fields, write) => Object.values(fields).map(write).join('\n');
  const argument = ({ name, type, defaultValue }) =>
    `${name}${defaultValue === undefined ? mark(type) : ''}: ${typeOf(type)}`;
  const fieldType = ({ type, args }) =>
    args.length > 0
      ? `Field<${typeOf(type)}, { ${args.map(argument).join('; ')} }>`
      : `Field<${typeOf(type)}>`;
  const isAmongOthers = (type) =>
    type.getInterfaces().length > 0 ||
    Object.values(schema.getTypeMap()).some(
      (other) => isUnionType(other) && other.getTypes().includes(type),
    );

  const declare = (type) => {
    const { name } = type;
    if (isEnumType(type))
      return `export type ${name} = ${type
        .getValues()
        .map((value) => `'${value.name}'`)
        .join(' | ')};`;
    if (isUnionType(type) || isInterfaceType(type))
      return `export type ${name} = ${schema
        .getPossibleTypes(type)
        .map((possible) => possible.name)
        .join(' | ')};`;
    if (isInputObjectType(type))
      return `export interface ${name} {\n${members(type.getFields(), (one) => `  ${argument(one)};`)}\n}`;
    if (isObjectType(type)) {
      const typename = isAmongOthers(type) ? `  __typename: '${name}';\n` : '';
      // Every field is required, since the app would read a missing one as empty. Only a payload
      // with user errors leaves some out.
      const markOf = name.endsWith('Payload') ? mark : () => '';
      const write = (one) => `  ${one.name}${markOf(one.type)}: ${fieldType(one)};`;
      return `export interface ${name} {\n${typename}${members(type.getFields(), write)}\n}`;
    }
    return undefined;
  };

  const types = Object.values(schema.getTypeMap()).filter(({ name }) => !name.startsWith('__'));
  writeChanged(
    'packages/local-service/src/bank/api.generated.ts',
    `/** What answers a field: its value, or a function that works it out once it is asked for. */
export type Field<Value, Arguments = unknown> = Value | ((asked: Arguments) => Value);
export type Maybe<Value> = Value | null | undefined;

${types.map(declare).filter(Boolean).join('\n')}
`,
  );
}
