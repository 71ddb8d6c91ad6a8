import { createLock } from '@ledgora/platform';
import {
  type Account,
  deserializeAccount,
  type SerializedAccount,
  serializeAccount,
} from '../account';
import { Sessions } from '../session/Session';
import type { IdentityStorage } from './identityStorage';

const PIN_ACCOUNTS_KEY = 'PIN_Accounts';

type StoredPinAccount = SerializedAccount & { pinAccountParentSub?: string };
type PinAccounts = Record<string, Record<string, StoredPinAccount>>;

const nameOf = (parentSub: string, sub: string) => `${parentSub} ${sub}`;

/** Accounts that staff open with a PIN on another account's device, by the other account's `sub` and their own. */
export class PINAccountsPersistency {
  private readonly withLock = createLock();
  /** Sessions that were opened with a PIN. Those of other logins are kept elsewhere. */
  private readonly sessions = new Sessions();

  constructor(
    private readonly storage: IdentityStorage,
    private readonly clockSkewSecondsProvider: () => number,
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
      const name = nameOf(parentSub, account.userInfo.sub);
      this.sessions.end(name);
      this.sessions.assign(name, account.session);
      return true;
    });

  /** Stores refreshed tokens, unless the user has logged out or signed in again meanwhile. */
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
      this.sessions.end(nameOf(parentSub, account.userInfo.sub));
      return true;
    });

  removeAll = (parent: Account) => this.removeBelow((sub) => sub === parent.userInfo.sub);

  /** Removes the PIN accounts of all other parent accounts. */
  removeOthers = (parentSub: string) => this.removeBelow((sub) => sub !== parentSub);

  private removeBelow = (isMeant: (parentSub: string) => boolean) =>
    this.change((accounts) => {
      const parents = Object.keys(accounts).filter(isMeant);
      for (const sub of parents) {
        for (const child of Object.keys(accounts[sub] ?? {})) this.sessions.end(nameOf(sub, child));
        delete accounts[sub];
      }
      return parents.length > 0;
    });

  reset = () =>
    this.withLock(() => {
      this.sessions.endAll();
      return this.write({});
    });

  async getStoredAccounts(parentSub: string): Promise<Record<string, Account>> {
    const children = (await this.read())[parentSub] ?? {};
    return Object.fromEntries(
      Object.entries(children).map(([sub, stored]) => [sub, this.toAccount(stored, parentSub)]),
    );
  }

  async getStoredAccount(parentSub: string, sub: string): Promise<Account | null> {
    const stored = (await this.read())[parentSub]?.[sub];
    return stored ? this.toAccount(stored, parentSub) : null;
  }

  private toAccount = (stored: StoredPinAccount, parentSub: string) =>
    deserializeAccount(
      stored,
      stored.pinAccountParentSub,
      this.clockSkewSecondsProvider,
      this.sessions.of(nameOf(parentSub, stored.userInfo?.sub)),
    );

  private read = async (): Promise<PinAccounts> =>
    JSON.parse((await this.storage.getItem(PIN_ACCOUNTS_KEY)) || '{}');

  private async write(accounts: PinAccounts) {
    await this.storage.setItem(PIN_ACCOUNTS_KEY, JSON.stringify(accounts));
  }

  private change = (edit: (accounts: PinAccounts) => boolean) =>
    this.withLock(async () => {
      const accounts = await this.read();
      const isChanged = edit(accounts);
      if (isChanged) await this.write(accounts);
      return isChanged;
    });
}
