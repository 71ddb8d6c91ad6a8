import { until } from '@ledgora/local-service';
import { deviceSimulator } from '@ledgora/platform';
import type { Account, IdentityClient } from './index';
import { createIdentitySetting, params } from './testClient';

/** Each walk is another random sequence of events. Increase the number after larger changes. */
const walks = 24;
const steps = 40;

/** Time passes only in the steps that say so. Otherwise tokens could expire too early on a busy machine. */
let now = 0;
beforeEach(() => {
  now = Date.now();
  jest.spyOn(Date, 'now').mockImplementation(() => now);
});

/** Returns the same numbers for the same seed, on every machine. */
function createRandom(seed: number) {
  let state = seed;
  return (below: number) => {
    state = (state * 48271) % 2147483647;
    return Math.floor((state / 2147483647) * below);
  };
}

function beginWalk(seed: number) {
  const random = createRandom(seed * 7919);
  const setting = createIdentitySetting();
  const { refreshTokens } = setting;
  const { sessions } = setting.service.world;
  const controls = setting.controls('owner');
  setting.signInAs('owner');

  const taken: string[] = [];
  let client: IdentityClient = setting.startApp();
  let account: Account | undefined;
  const running: Promise<unknown>[] = [];
  const start = (work: Promise<unknown>) => void running.push(work.catch(() => {}));
  const settle = () => Promise.all(running.splice(0));
  const isProtected = async () =>
    (await client.getAccountBiometricAuthenticationState()) === 'Enabled';
  const loseRenewals = (count?: number) =>
    setting.dropAnswers('/oauth/token', count, 'grant_type=refresh_token');
  const clearTheWay = () => {
    setting.dropAnswers('/nothing');
    controls.nextRefresh = 'ok';
  };

  /** What can happen while a user is signed in. */
  const ways = {
    renew: async (present: Account) => start(client.requestAccess(present, params, true)),
    use: async (present: Account) => start(client.requestAccess(present, params)),
    async pause() {
      await new Promise((resolve) => setTimeout(resolve, random(8)));
    },
    async endShortTokens() {
      await settle();
      now += 1000;
    },
    async changeLifetime() {
      controls.tokenLifetime = random(2) ? 1 : 1800;
    },
    async busyService() {
      controls.nextRefresh = random(2) ? '429' : '503';
    },
    loseAnswers: async () => loseRenewals(1 + random(4)),
    loseNames: async () => setting.dropAnswers('/oauth/userinfo', 1 + random(4)),
    async prove() {
      if (client.isLoginInProgress()) return;
      const proof = client.login({ userPresence: true });
      start(proof);
      if (random(2)) await proof.catch(() => {});
    },
    /** Signs in again on the login page, as the same user or another one. */
    async beginAnew() {
      if (client.isLoginInProgress()) return;
      clearTheWay();
      setting.signInAs(random(2) ? 'owner' : 'solo');
      const { email } = await client.login({ loginPrompt: true, replacesStoredAccounts: true });
      [account] = await client.getLoggedInAccounts();
      expect(account?.email).toBe(email);
      await until(() =>
        setting
          .aliveTokens()
          .every((token) => sessions.sessionToRefresh(token)?.person.email === email),
      );
    },
    /** The phone renders the whole app again. */
    redraw: async () => client.leaveLogin(),
    async refuseEarlierLogins() {
      if (client.isLoginInProgress()) return;
      const [stored] = await client.getLoggedInAccounts();
      const latest = sessions.sessionToRefresh(stored?.identityAccessToken.refreshToken ?? '');
      for (const token of refreshTokens) {
        const session = sessions.sessionToRefresh(token);
        if (session && session !== latest) session.revoked = true;
      }
    },
    protect: () => client.enableAccountBiometricAuthentication(),
    async unprotect() {
      if (await isProtected()) await client.disableAccountBiometricAuthentication();
    },
    async restart(present: Account) {
      // Requests in progress get no response when the app is closed.
      loseRenewals();
      await settle();
      clearTheWay();
      const isKept = await isProtected();
      client = setting.startApp();
      [account] = await client.getLoggedInAccounts();
      expect(account?.email).toBe(isKept ? present.email : undefined);
      if (!isKept) refreshTokens.length = 0;
    },
    async logout(present: Account) {
      clearTheWay();
      await client.logout(present);
      account = undefined;
      await settle();
      expect(await client.getLoggedInAccounts()).toEqual([]);
      // A login that finishes after the logout is revoked then.
      await until(() => setting.aliveTokens().length === 0);
    },
  };
  const names = Object.keys(ways) as (keyof typeof ways)[];

  return {
    taken,
    async step(name = names[random(names.length)] ?? 'pause') {
      account ??= await client.login({ loginPrompt: true });
      taken.push(name);
      await ways[name](account);
      expect(setting.events.map(({ type }) => type)).not.toContain('accountKickout');
    },
    async end() {
      clearTheWay();
      await settle();
      if (account) await client.requestAccess(account, params, true);
      await this.step('logout');
    },
  };
}

afterEach(() => {
  jest.restoreAllMocks();
  deviceSimulator.reset();
});

test.each(Array.from({ length: walks }, (_, index) => index + 1))(
  'only a logout signs the user out, and it revokes all tokens: walk %i',
  async (seed) => {
    const walk = beginWalk(seed);
    try {
      for (let count = 0; count < steps; count++) await walk.step();
      await walk.end();
    } catch (cause) {
      throw new Error(`After ${walk.taken.join(', ')}`, { cause });
    }
  },
);
