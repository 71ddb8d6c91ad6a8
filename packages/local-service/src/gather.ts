import { readdirSync } from 'node:fs';
import path from 'node:path';

/** Loads all files of a folder and returns what each exports by this name, so that a new file needs no registration. */
export function gather<Item>(folder: string, exported: string): Item[] {
  const whole = path.join(__dirname, folder);
  return readdirSync(whole)
    .filter((file) => file.endsWith('.ts') && !file.includes('.test.'))
    .sort()
    .map((file) => require(path.join(whole, file))[exported]);
}
