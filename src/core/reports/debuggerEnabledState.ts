import { atomWithStorage } from 'jotai/utils';
import { createAtomStorage, PersistentStorageKey } from '#core/storage';

/** Shows the in-app debugger in internal builds. Read it as off until it has been loaded. */
export const debuggerEnabledState = atomWithStorage(
  PersistentStorageKey.InAppDebuggerEnabled,
  false,
  createAtomStorage<boolean>(),
);
