import type { IdentityStorage } from './identityStorage';

const CLIENT_ID_KEY = 'ClientIdKey';
const SHARED_DEVICE_KEY = 'SharedDeviceKey';
const IS_LOGIN_VISIBLE_KEY = 'isLoginScreenVisible';

export class SettingsPersistency {
  constructor(private readonly storage: IdentityStorage) {}

  async saveClientId(clientId: string) {
    await this.storage.setItem(CLIENT_ID_KEY, clientId);
  }
  getClientId = () => this.storage.getItem(CLIENT_ID_KEY);

  saveSharedDevice = (isShared: boolean) => this.saveFlag(SHARED_DEVICE_KEY, isShared);
  isSharedDevice = () => this.getFlag(SHARED_DEVICE_KEY);

  setIsLoginScreenVisible = (isVisible: boolean) => this.saveFlag(IS_LOGIN_VISIBLE_KEY, isVisible);
  getIsLoginScreenVisible = () => this.getFlag(IS_LOGIN_VISIBLE_KEY);

  getKeysForMigration = () => [CLIENT_ID_KEY, SHARED_DEVICE_KEY, IS_LOGIN_VISIBLE_KEY];

  private async saveFlag(key: string, flag: boolean) {
    await this.storage.setItem(key, String(flag));
  }
  private getFlag = async (key: string) => (await this.storage.getItem(key)) === 'true';
}
