import { type ApolloCache, ApolloLink, type Operation } from '@apollo/client';
import {
  createFragmentMap,
  getFragmentDefinitions,
  getFragmentFromSelection,
  getMainDefinition,
  isField,
  resultKeyNameFromField,
} from '@apollo/client/utilities';
import type { FieldNode, OperationDefinitionNode, SelectionNode } from 'graphql';
import { isAccessDenied } from '#core/errors';

/**
 * Beside errors, an answer has null for what the bank couldn't read. All screens share the cache, so each of them would
 * lose that part. The cached value takes its place, unless the user may no longer see it.
 */
export const createKnownPartsLink = () =>
  new ApolloLink((operation, forward) =>
    forward(operation).map((answer) => {
      const { data } = answer;
      // Some servers send null if there is no error, or if an error has no path.
      const errors = (answer.errors ?? []).map((error) => ({ ...error, path: error.path ?? [] }));
      const denied = errors.filter((error) => isAccessDenied({ graphQLErrors: [error] }));
      // One null may stand for a fault and for what the user may no longer see.
      const gaps = errors.filter((error) => {
        const gap = findNull(data, error.path);
        return !denied.some(({ path }) => gap.every((key, depth) => path[depth] === key));
      });
      if (!data || !gaps.length) return answer;
      const fill = createFilling(operation);
      return {
        ...answer,
        data: gaps.reduce<Part>((filled, { path }) => fill(filled, path), data),
      };
    }),
  );

type Part = Record<string, any> | null;
type Path = readonly (string | number)[];

/** An error may concern a part of something that is null as a whole. Returns the path to that null. */
function findNull(data: Part | undefined, path: Path) {
  let part = data;
  return path.filter((key) => {
    const isReached = !!part;
    part = part?.[key];
    return isReached;
  });
}

/** Returns a function that puts the cached value in place of the null to which an error's path leads. */
function createFilling({ query, variables, getContext }: Operation) {
  const cache: ApolloCache<object> = getContext().cache;
  const definition = getMainDefinition(query) as OperationDefinitionNode;
  const fragments = createFragmentMap(getFragmentDefinitions(query));

  const fieldsOf = (selections: readonly SelectionNode[]): FieldNode[] =>
    selections.flatMap((one) =>
      isField(one)
        ? one
        : fieldsOf(getFragmentFromSelection(one, fragments)?.selectionSet.selections ?? []),
    );

  function readCached(id: string, selections: FieldNode[]): Part {
    const selectionSet = { ...definition.selectionSet, selections };
    const definitions = [{ ...definition, selectionSet }, ...Object.values(fragments)];
    return cache.readQuery({ query: { ...query, definitions }, id, variables });
  }

  function fill(
    part: Part,
    [key, ...rest]: Path,
    selections: readonly SelectionNode[],
    readPart: () => Part,
  ): Part {
    if (!part) return readPart();
    if (key === undefined) return part;
    // The cached list may have other items, so each is found by its own id.
    if (Array.isArray(part))
      return part.map((item, index) =>
        index === key ? fill(item, rest, selections, () => null) : item,
      );
    const fields = fieldsOf(selections).filter((field) => resultKeyNameFromField(field) === key);
    const id = cache.identify(part);
    const readField = () => (id ? readCached(id, fields) : readPart())?.[key] ?? null;
    const inside = fields.flatMap(({ selectionSet }) => selectionSet?.selections ?? []);
    return { ...part, [key]: fill(part[key], rest, inside, readField) };
  }

  return (data: Part, path: Path) =>
    definition.operation === 'query'
      ? fill({ __typename: 'Query', ...data }, path, definition.selectionSet.selections, () => null)
      : data;
}
