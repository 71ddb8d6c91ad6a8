import { uuid } from '../crypto/random';
import { keyStore } from '../key-store/keyStore';

export const INSTALL_ID_ASYNC_STORAGE_KEY = 'INSTALL_ID';

let pending: Promise<string> | undefined;

/**
 * Identifies this installation. Created at the first call and never changed, not even by a logout.
 */
export function getInstallId(): Promise<string> {
  pending ??= readOrMake().catch((error) => {
    pending = undefined;
    throw error;
  });
  return pending;
}

async function readOrMake() {
  const stored = await keyStore.getItem(INSTALL_ID_ASYNC_STORAGE_KEY);
  if (stored) return stored;
  const made = uuid();
  await keyStore.setItem(INSTALL_ID_ASYNC_STORAGE_KEY, made);
  return made;
}
