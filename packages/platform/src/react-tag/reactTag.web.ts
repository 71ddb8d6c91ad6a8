import type * as reactTag from './reactTag';

const tags = new WeakMap<object, number>();
const views = new Map<number, WeakRef<object>>();

// A page has no numbers for its elements, so they get theirs when somebody asks.
export const reactTagOf: typeof reactTag.reactTagOf = (view) => {
  if (!view) return null;
  const tag = tags.get(view) ?? views.size + 1;
  tags.set(view, tag);
  views.set(tag, new WeakRef(view));
  return tag;
};

export const elementOf = (tag: number | null) =>
  (tag === null ? undefined : views.get(tag)?.deref()) as HTMLElement | undefined;
