/** A script that runs at once, keeps its names to itself and may end early with `return`. */
export const iife = (body: string) => `(function () {\n${body}\n})();`;
