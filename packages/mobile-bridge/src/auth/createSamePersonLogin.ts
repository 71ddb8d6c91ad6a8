import type { Login, SignedInAccount } from '../types/members';

export interface IdentityLogin {
  /** The app's user. */
  getAccount(): SignedInAccount | null | undefined;
  login: Login;
  logout(account: SignedInAccount): Promise<unknown>;
}

/**
 * Asks the user to sign in again. If the login is for another account, that is logged out and this rejects. It
 * compares `sub`, since an email address may change.
 */
export const createSamePersonLogin =
  ({ getAccount, login, logout }: IdentityLogin): Login =>
  async (options) => {
    const answered = await login(options);
    if (answered.userInfo.sub === getAccount()?.userInfo.sub) return answered;
    await logout(answered).catch(() => {});
    throw new Error('Account mismatch');
  };
