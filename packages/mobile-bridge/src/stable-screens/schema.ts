/** Describes the shape of a value, as plain data. */
export type Schema =
  | { type: 'text' | 'flag' | 'number' | 'nothing' | 'null' }
  | { type: 'oneOf'; values: readonly (string | number)[] }
  | { type: 'anyOf'; options: readonly Schema[] }
  | { type: 'list'; of: Schema }
  | { type: 'promise'; of: Schema }
  | { type: 'callback'; takes: readonly Schema[]; gives: Schema }
  | { type: 'object'; fields: Fields }
  | { type: 'optional'; of: Schema };
/** A getter lets a shape contain itself. */
export type Fields = { readonly [name: string]: Schema };

export const text: Schema = { type: 'text' };
export const flag: Schema = { type: 'flag' };
export const number: Schema = { type: 'number' };
export const nothing: Schema = { type: 'nothing' };
export const oneOf = (...values: (string | number)[]): Schema => ({ type: 'oneOf', values });
export const anyOf = (...options: Schema[]): Schema => ({ type: 'anyOf', options });
export const list = (of: Schema): Schema => ({ type: 'list', of });
export const promise = (of: Schema): Schema => ({ type: 'promise', of });
export const optional = (of: Schema): Schema => ({ type: 'optional', of });
export const object = <F extends Fields>(fields: F) => ({ type: 'object' as const, fields });
/** A function that the page passes to the app. */
export const callback = (takes: Schema[], gives: Schema = nothing): Schema => ({
  type: 'callback',
  takes,
  gives,
});

/** Fields that may all be missing. */
export const optionals = (of: Schema, ...names: string[]): Fields =>
  Object.fromEntries(names.map((name) => [name, optional(of)]));
export const orNull = (of: Schema) => anyOf(of, { type: 'null' });
