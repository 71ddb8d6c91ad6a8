/*
 * Reads ids and web view addresses out of a screen's parameters, whose shape isn't known, so
 * values of an unexpected type are passed over.
 */
import type { Metadata } from '../core/events';

/**
 * The parameters themselves have depth 0, so objects at depths 0 to 4 are searched. The limit also
 * ends the search in an object that contains itself.
 */
const deepest = 4;
const scopes = new Set(['shopScope', 'appScope', 'accountScope']);
/**
 * The slash after the type excludes longer names such as OrderTransaction.
 */
const trackedId = /^gid:\/\/vendrix\/(?:Customer|Order|Product|ProductVariant)\//;

/** The ids of the customers, orders and products in a screen's parameters, without duplicates. */
export function commerceObjectIdsFromScreenParams({
  screenParams,
  depth = 0,
}: {
  screenParams?: object;
  depth?: number;
}): string[] {
  if (!screenParams || depth > deepest) return [];
  const ids = Object.entries(screenParams).flatMap(([key, value]) => {
    if (scopes.has(key)) return [];
    if (typeof value === 'string') return trackedId.test(value) ? [value] : [];
    // Arrays count as objects and use up a level too. Null also gets here, and yields an empty
    // list in the next call.
    return typeof value === 'object'
      ? commerceObjectIdsFromScreenParams({ screenParams: value, depth: depth + 1 })
      : [];
  });
  return [...new Set(ids)];
}

const textIn = (record: Metadata | undefined, key: string) => {
  const value = record?.[key];
  return typeof value === 'string' ? value : undefined;
};

export const webViewPathFromScreenParams = (screenParams?: Metadata) =>
  textIn(screenParams, 'path');
export const webViewUrlFromScreenParams = (screenParams?: Metadata) => textIn(screenParams, 'url');
