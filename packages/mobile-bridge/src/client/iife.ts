/** Wraps a script in a function, so that its names stay local and it can `return`. */
export const iife = (body: string) => `(function () {\n${body}\n})();`;
