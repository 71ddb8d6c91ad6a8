import {
  type Account,
  deserializeAccount,
  type SerializedAccount,
  serializeAccount,
} from '../account';
import type { Sessions } from '../session/Session';
import type { IdentityStorage } from './identityStorage';
import { createQueue } from './oneByOne';

const PIN_ACCOUNTS_KEY = 'PIN_Accounts';

type StoredPinAccount = SerializedAccount & { pinAccountParentSub?: string };
type PinAccounts = Record<string, Record<string, StoredPinAccount>>;

/** Accounts that people open with a PIN below another account, by the parent's and their own `sub`. */
export class PINAccountsPersistency {
  private readonly inTurn = createQueue();

  constructor(
    private readonly storage: IdentityStorage,
    private readonly clockSkewSecondsProvider: () => number,
    private readonly sessions: Sessions,
  ) {}

  add = (account: Account, parentSub: string) =>
    this.change((accounts) => {
      const serialized = serializeAccount(account);
      if (!serialized) return false;
      const { pinAccountParentSub } = account;
      accounts[parentSub] = {
        ...accounts[parentSub],
        [account.userInfo.sub]: { ...serialized, pinAccountParentSub },
      };
      this.sessions.assign(account.userInfo.sub, account.session);
      return true;
    });

  /** Stores new tokens, unless the account has gone or was signed in anew meanwhile. */
  putIfUnchanged = (account: Account, usedRefreshToken: string) =>
    this.change((accounts) => {
      const { pinAccountParentSub, userInfo } = account;
      const serialized = serializeAccount(account);
      const stored = accounts[pinAccountParentSub ?? '']?.[userInfo.sub];
      if (!serialized || stored?.identityAccessToken.refreshToken !== usedRefreshToken)
        return false;
      Object.assign(stored, serialized);
      return true;
    });

  remove = (parentSub: string, account: Account) =>
    this.change((accounts) => {
      const children = accounts[parentSub];
      if (!children?.[account.userInfo.sub]) return false;
      delete children[account.userInfo.sub];
      return true;
    });

  removeAll = (parent: Account) =>
    this.change((accounts) => {
      const { sub } = parent.userInfo;
      if (!sub || !accounts[sub]) return false;
      delete accounts[sub];
      return true;
    });

  reset = () => this.inTurn(() => this.write({}));

  async getStoredAccounts(parentSub: string): Promise<Record<string, Account>> {
    const children = (await this.read())[parentSub] ?? {};
    return Object.fromEntries(
      Object.entries(children).map(([sub, stored]) => [sub, this.toAccount(stored)]),
    );
  }

  async getStoredAccount(parentSub: string, sub: string): Promise<Account | null> {
    const stored = (await this.read())[parentSub]?.[sub];
    return stored ? this.toAccount(stored) : null;
  }

  private toAccount = (stored: StoredPinAccount) =>
    deserializeAccount(
      stored,
      stored.pinAccountParentSub,
      this.clockSkewSecondsProvider,
      this.sessions,
    );

  private read = async (): Promise<PinAccounts> =>
    JSON.parse((await this.storage.getItem(PIN_ACCOUNTS_KEY)) || '{}');

  private async write(accounts: PinAccounts) {
    await this.storage.setItem(PIN_ACCOUNTS_KEY, JSON.stringify(accounts));
  }

  private change = (edit: (accounts: PinAccounts) => boolean) =>
    this.inTurn(async () => {
      const accounts = await this.read();
      const isChanged = edit(accounts);
      if (isChanged) await this.write(accounts);
      return isChanged;
    });
}
