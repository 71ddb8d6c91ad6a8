import { readdirSync } from 'node:fs';
import path from 'node:path';

/** What the files of a folder export by one name, so that a new file counts by lying there. */
export function gather<Item>(folder: string, exported: string): Item[] {
  const whole = path.join(__dirname, folder);
  return readdirSync(whole)
    .filter((file) => file.endsWith('.ts') && !file.includes('.test.'))
    .sort()
    .map((file) => require(path.join(whole, file))[exported]);
}
