import { StyleSheet } from 'react-native';
import type { BaseTheme } from './baseTheme';
import type { Source, Sources } from './styleProps';

export type Props = Record<string, any>;

/** Numeric lengths are often measured or animated, so the same one rarely comes twice. */
const isFree = (source: Source, value: unknown) =>
  typeof value === 'number' &&
  (source === 'length' || source === 'spacing' || source === 'borderRadii');

/** Looks up the style for some properties. Keys that the theme lacks are left out. */
export function lookUp(theme: BaseTheme, sources: Sources, asked: Props = {}) {
  const style: Props = {};
  for (const name in asked) {
    const source = sources[name];
    let value = asked[name];
    if (!source || source === 'variant') continue;
    if (typeof value === 'string' && source !== 'plain' && source !== 'length')
      value = theme[source][value];
    if (value != null) style[name] = value;
  }
  return style;
}

/**
 * Moves the style properties of an element into its style. Elements that ask for the same share
 * one style, which `make` works out for the first of them and `known` keeps.
 */
export function takeStyle(
  props: Props,
  sources: Sources,
  known: Map<string, object>,
  kind: string,
  make: (asked: Props) => object,
) {
  const rest: Props = {};
  let key = kind;
  let free: Props | undefined;
  for (const name in props) {
    const value = props[name];
    const source = sources[name];
    if (!source) rest[name] = value;
    else if (value == null) continue;
    else if (isFree(source, value)) (free ??= {})[name] = value;
    else key += `${name}:${value};`;
  }
  let style = known.get(key);
  if (!style) {
    const asked = { ...props };
    for (const name in free) delete asked[name];
    style = StyleSheet.create({ style: make(asked) }).style;
    known.set(key, style);
  }
  rest.style = free || rest.style ? [style, free, rest.style] : style;
  return rest;
}
