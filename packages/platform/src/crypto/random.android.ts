import { getRandomBytes, getRandomValues, randomUUID } from 'expo-crypto';

// The engine has no secure source of its own; libraries look for it here.
globalThis.crypto ??= { getRandomValues, randomUUID } as unknown as Crypto;

export const randomBytes = (count: number) => new Uint8Array(getRandomBytes(count));
export const uuid = (): string => randomUUID();
