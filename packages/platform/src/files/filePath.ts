const SCHEME = 'file://';

/** The plain path, as other apps and services know it. */
export const normalizeFilePath = (path: string) =>
  path.startsWith(SCHEME) ? path.slice(SCHEME.length) : path;

/** The path as an address, as image views want it. */
export const toFileUrl = (path: string) => SCHEME + normalizeFilePath(path);
