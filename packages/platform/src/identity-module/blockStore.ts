import { openVault } from '../secure-store/vault';
import type { VendrixIdentityModule } from './identityModule';

const name = 'block-store';
type Entries = Record<string, { idToken: string; refreshToken: string }>;

const read = async (): Promise<Entries> =>
  JSON.parse((await (await openVault()).get(name)) ?? '{}');
const write = async (entries: Entries) => (await openVault()).set(name, JSON.stringify(entries));

/** The tokens that a simulated phone passes on to the user's next phone. */
export const blockStore: Pick<
  VendrixIdentityModule,
  | 'getBlockStoreAccountUUIDsAndroid'
  | 'getBlockStoreTokensForIdAndroid'
  | 'saveBlockStoreTokensAndroid'
  | 'removeBlockStoreAccountAndroid'
> = {
  getBlockStoreAccountUUIDsAndroid: async () => Object.keys(await read()),
  getBlockStoreTokensForIdAndroid: async (uuid) => (await read())[uuid] ?? null,
  saveBlockStoreTokensAndroid: async (uuid, idToken, refreshToken) =>
    write({ ...(await read()), [uuid]: { idToken, refreshToken } }),
  async removeBlockStoreAccountAndroid(uuid) {
    const { [uuid]: _, ...others } = await read();
    await write(others);
  },
};
