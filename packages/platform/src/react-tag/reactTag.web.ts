import type * as reactTag from './reactTag';

const tags = new WeakMap<object, number>();
const views = new Map<number, WeakRef<object>>();

// Elements of a page have no numbers, so each gets one when it is first asked for.
export const reactTagOf: typeof reactTag.reactTagOf = (view) => {
  if (!view) return null;
  const tag = tags.get(view) ?? views.size + 1;
  tags.set(view, tag);
  views.set(tag, new WeakRef(view));
  return tag;
};

export const elementOf = (tag: number | null) =>
  (tag === null ? undefined : views.get(tag)?.deref()) as HTMLElement | undefined;
