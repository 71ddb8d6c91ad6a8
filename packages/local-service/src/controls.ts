import { controlChoices } from './controlGroups';
import {
  type Fault,
  type FileFault,
  type FileKind,
  faults,
  fileFaults,
  fileKinds,
  type InTurn,
} from './faults';

type Choices = {
  -readonly [Name in keyof typeof controlChoices]: (typeof controlChoices)[Name][number];
};

/** What a person or a test can make happen to one of the sample people. */
export interface Controls extends Choices {
  /**
   * What becomes of single operations, by their names, in place of what `bank` says. A list counts
   * for one request each: `{"GetWalletV3": ["cut"]}` breaks the next one and no other.
   */
  operations: Record<string, InTurn<Fault>>;
  /**
   * The same for files and pages, by their kinds. A request for a card key doesn't say who sends
   * it, so one person's control of it applies to everybody.
   */
  files: Partial<Record<FileKind, InTurn<FileFault>>>;
}

export const usualControls = (): Controls => ({
  ...(Object.fromEntries(
    Object.entries(controlChoices).map(([name, choices]) => [name, choices[0]]),
  ) as Choices),
  operations: {},
  files: {},
});

const isFaultOf = (known: readonly unknown[]) => (value: unknown) =>
  [value].flat().every((fault) => known.includes(fault));

function isPossible(name: string, value: unknown): boolean {
  if (name === 'operations') return Object.values(value ?? {}).every(isFaultOf(faults));
  if (name === 'files')
    return (
      Object.keys(value ?? {}).every((kind) => fileKinds.includes(kind as FileKind)) &&
      Object.values(value ?? {}).every(isFaultOf(fileFaults))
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

const next = <Any>(fault: InTurn<Any> | undefined) =>
  Array.isArray(fault) ? fault.shift() : fault;

/** What becomes of the next request for an operation. */
export const nextFault = ({ bank, operations }: Controls, operationName: string): Fault =>
  next(operations[operationName]) ?? bank;

export const nextFileFault = ({ files }: Controls, kind: FileKind): FileFault =>
  next(files[kind]) ?? 'ok';
