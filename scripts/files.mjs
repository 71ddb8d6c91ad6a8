import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { root } from './run.mjs';

/** Every file below a folder of the repository whose path passes, sorted, relative to the root and with slashes. */
export const findFiles = (below, passes) =>
  readdirSync(path.join(root, below), { recursive: true })
    .map((file) => `${below}/${file.replaceAll(path.sep, '/')}`)
    .filter((file) => !file.includes('node_modules') && passes(file))
    .sort();

export const readText = (file) => readFileSync(path.join(root, file), 'utf8');

/** Leaves an unchanged file alone, so that nothing is built again for it. */
export function writeChanged(file, content) {
  const target = path.join(root, file);
  const bytes = Buffer.from(content);
  try {
    if (readFileSync(target).equals(bytes)) return;
  } catch {}
  mkdirSync(path.dirname(target), { recursive: true });
  writeFileSync(target, bytes);
}
