import { atomWithStorage } from 'jotai/utils';
import { createAtomStorage, PersistentStorageKey } from '#core/storage';

/** Whether internal builds show the in-app debugger. Until it has loaded, treat it as off. */
export const debuggerEnabledState = atomWithStorage(
  PersistentStorageKey.InAppDebuggerEnabled,
  false,
  createAtomStorage<boolean>(),
);
