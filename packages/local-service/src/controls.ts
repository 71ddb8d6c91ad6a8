import { controlChoices } from './controls.generated';
import {
  type Fate,
  type FileFate,
  type FileKind,
  fates,
  fileFates,
  fileKinds,
  type InTurn,
} from './fates';

export { controlChoices };

type Choices = {
  -readonly [Name in keyof typeof controlChoices]: (typeof controlChoices)[Name][number];
};

/** What a person or a test can make happen to one of the sample people. */
export interface Controls extends Choices {
  /**
   * What becomes of single operations, by their names, in place of what `bank` says. A list counts
   * for one request each: `{"GetWalletV3": ["cut"]}` breaks the next one and no other.
   */
  operations: Record<string, InTurn<Fate>>;
  /**
   * The same for files and pages, by their kinds. A request for a card key doesn't say who sends
   * it, so one person's control of it applies to everybody.
   */
  files: Partial<Record<FileKind, InTurn<FileFate>>>;
}

export const usualControls = (): Controls => ({
  ...(Object.fromEntries(
    Object.entries(controlChoices).map(([name, choices]) => [name, choices[0]]),
  ) as Choices),
  operations: {},
  files: {},
});

const isFateOf = (known: readonly unknown[]) => (value: unknown) =>
  [value].flat().every((fate) => known.includes(fate));

function isPossible(name: string, value: unknown): boolean {
  if (name === 'operations') return Object.values(value ?? {}).every(isFateOf(fates));
  if (name === 'files')
    return (
      Object.keys(value ?? {}).every((kind) => fileKinds.includes(kind as FileKind)) &&
      Object.values(value ?? {}).every(isFateOf(fileFates))
    );
  const choices: readonly unknown[] | undefined = controlChoices[name as keyof Choices];
  return !!choices?.includes(value);
}

/** Takes over the changes that are among the choices; names the first one that isn't. */
export function changeControls(controls: Controls, changes: Record<string, unknown>) {
  for (const [name, value] of Object.entries(changes)) {
    if (!isPossible(name, value)) return `${name} can't be ${JSON.stringify(value)}`;
    Object.assign(controls, { [name]: value });
  }
  return undefined;
}

const next = <Any>(fate: InTurn<Any> | undefined) => (Array.isArray(fate) ? fate.shift() : fate);

/** What becomes of the next request for an operation. */
export const nextFate = ({ bank, operations }: Controls, operationName: string): Fate =>
  next(operations[operationName]) ?? bank;

export const nextFileFate = ({ files }: Controls, kind: FileKind): FileFate =>
  next(files[kind]) ?? 'ok';
