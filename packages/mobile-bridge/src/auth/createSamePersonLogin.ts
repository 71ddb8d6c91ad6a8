import type { Login, SignedInAccount } from '../types/members';

export interface IdentityLogin {
  /** Who uses the app. */
  getAccount(): SignedInAccount | null | undefined;
  login: Login;
  logout(account: SignedInAccount): Promise<unknown>;
}

/**
 * Lets a person sign in once more. Anybody else who does is logged out again before this rejects. An
 * e-mail address may change; `sub` tells who it is.
 */
export const createSamePersonLogin =
  ({ getAccount, login, logout }: IdentityLogin): Login =>
  async (options) => {
    const answered = await login(options);
    if (answered.userInfo.sub === getAccount()?.userInfo.sub) return answered;
    await logout(answered).catch(() => {});
    throw new Error('Account mismatch');
  };
