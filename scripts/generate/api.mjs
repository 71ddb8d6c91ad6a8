import { createHash } from 'node:crypto';
import { rmSync } from 'node:fs';
import { createRequire } from 'node:module';
import path from 'node:path';
import { parse, print, Source, stripIgnoredCharacters, visit } from 'graphql';
import { findFiles, readText, writeChanged } from '../files.mjs';
import { root } from '../run.mjs';

const require = createRequire(import.meta.url);
const schemaFile = 'src/api/schema.graphql';
const types = 'src/api/operationTypes.generated.ts';
const scalars = { DB_ID: 'string', ISO8601Date: 'string', ISO8601DateTime: 'string' };

/** Their answers contain keys to a card's full number, so they aren't cached by default. */
const answeredWithKeys = ['BankingCreateCardDetailsEncryptedKey', 'CreateEphemeralKey'];

/**
 * Makes the types, document constants and `use…` accessors of all GraphQL operations. An operation
 * runs on the client of the folder that holds it: `context.ts` there binds the accessors. Each file
 * of operations is imported by itself, `#api/banking/accounts`, and so loads with the screens that
 * use it.
 */
export default async function api() {
  const files = findFiles('src/api', (file) => file.endsWith('.graphql') && file !== schemaFile);
  const stamp = createHash('sha256');
  for (const file of ['scripts/generate/api.mjs', schemaFile, ...files])
    stamp.update(file).update(readText(file));
  const header = `// Made by scripts/generate/api.mjs from ${stamp.digest('hex').slice(0, 16)}\n`;
  try {
    if (readText(types).startsWith(header)) return;
  } catch {}

  // Loaded late: on most runs nothing has changed and a quarter of a second is saved.
  const { codegen } = require('@graphql-codegen/core');
  const schema = parse(readText(schemaFile));
  const documents = files.map((file) => ({
    location: file,
    document: parse(new Source(readText(file), file)),
  }));
  const typesBy = (plugin, filename, config) =>
    codegen({
      filename,
      schema,
      documents: plugin === 'typescript' ? [] : documents,
      pluginMap: { [plugin]: require(`@graphql-codegen/${plugin}`) },
      plugins: [{ [plugin]: {} }],
      config: { scalars, ...config },
    });

  const outputs = {
    'src/core/schema/schemaTypes.generated.ts': await typesBy('typescript', 'schemaTypes', {
      enumsAsConst: true,
    }),
    [types]:
      header +
      (await typesBy('typescript-operations', 'operations', {
        importSchemaTypesFrom: '../core/schema/schemaTypes.generated.ts',
      })),
  };
  const fragments = new Map();
  for (const { location, document } of documents)
    for (const { kind, name } of document.definitions)
      if (kind === 'FragmentDefinition') fragments.set(name.value, location);
  for (const { location, document } of documents)
    outputs[generated(location)] = documentsModule(location, document, fragments);

  for (const stale of findFiles('src/api', (file) => file.endsWith('.generated.ts')))
    if (!(stale in outputs)) rmSync(path.join(root, stale));
  for (const [file, text] of Object.entries(outputs)) writeChanged(file, text);
}

const generated = (file) => file.replace(/\.graphql$/, '.generated.ts');
const relative = (folder, file) => {
  const way = path.posix.relative(folder, file).replace(/\.ts$/, '');
  return way.startsWith('.') ? way : `./${way}`;
};
const title = (name) => name[0].toUpperCase() + name.slice(1);
const constantOf = ({ kind, name }) =>
  title(name.value) + (kind === 'FragmentDefinition' ? 'FragmentDoc' : 'Document');

const accessorKinds = { query: ['Query', 'LazyQuery', 'SuspenseQuery'], mutation: ['Mutation'] };
const accessorsOf = ({ operation, name }) =>
  (accessorKinds[operation] ?? []).map((kind) => [`use${title(name.value)}${kind}`, `use${kind}`]);
function spreadsIn(definition) {
  const spreads = new Set();
  visit(definition, { FragmentSpread: ({ name }) => void spreads.add(name.value) });
  return spreads;
}

/** A document is joined with its fragments' constants, which must stand above it. */
function fragmentsFirst(definitions) {
  const placed = new Set();
  const place = (definition) => {
    for (const spread of spreadsIn(definition)) {
      const fragment = definitions.find(({ name }) => name.value === spread);
      if (fragment && !placed.has(fragment)) place(fragment);
    }
    placed.add(definition);
  };
  definitions.forEach(place);
  return [...placed];
}

function documentsModule(file, document, fragments) {
  const imports = new Set();
  for (const spread of document.definitions.flatMap((definition) => [...spreadsIn(definition)])) {
    const from = relative(path.dirname(file), generated(fragments.get(spread)));
    if (fragments.get(spread) !== file)
      imports.add(`import { ${title(spread)}FragmentDoc } from '${from}';`);
  }
  return `import {
  gql,
  type MutationHookOptions,
  type SkipToken,
  type SuspenseQueryHookOptions,
  type TypedDocumentNode,
} from '@apollo/client';
import type { LazyQueryHookOptions, QueryHookOptions, WithVariables } from '../clientContext';
import type * as Types from '../operationTypes.generated';
import * as client from './context';
${[...imports].join('\n')}
${fragmentsFirst(document.definitions).flatMap(constantAndAccessors).join('\n')}
`;
}

function constantAndAccessors(definition) {
  const name = title(definition.name.value);
  const constant = constantOf(definition);
  const text = stripIgnoredCharacters(print(definition));
  const fragments = [...spreadsIn(definition)].map((spread) => `\${${title(spread)}FragmentDoc}`);
  const document = `gql\`${text}${fragments.join('')}\``;
  if (definition.kind === 'FragmentDefinition')
    return `export const ${constant} = ${document} as TypedDocumentNode<Types.${name}Fragment>;`;

  const result = `Types.${name}${title(definition.operation)}`;
  const types = `${result}, ${result}Variables`;
  const needsVariables = definition.variableDefinitions.some(
    ({ type, defaultValue }) => type.kind === 'NonNullType' && !defaultValue,
  );
  const parameter = {
    useQuery: needsVariables
      ? `options: WithVariables<QueryHookOptions<${types}>, ${result}Variables>`
      : `options?: QueryHookOptions<${types}>`,
    useLazyQuery: `options?: LazyQueryHookOptions<${types}>`,
    useSuspenseQuery: `options${needsVariables ? '' : '?'}: SkipToken | SuspenseQueryHookOptions<${types}>`,
    useMutation: `options?: MutationHookOptions<${types}>`,
  };
  const options = answeredWithKeys.includes(name)
    ? "{ fetchPolicy: 'no-cache', ...options }"
    : 'options';
  return [
    `export const ${constant} = ${document} as TypedDocumentNode<${types}>;`,
    ...accessorsOf(definition).map(
      ([accessor, bound]) =>
        `export const ${accessor} = (${parameter[bound]}) => client.${bound}(${constant}, ${options});`,
    ),
  ];
}
