import type { Controls } from '../controls';
import type { Session } from '../identity/sessions';
import type { Person } from '../people';
import type { PushMessages } from '../pushMessages';
import { type Account, toCents } from './ledger';
import { type BankBusiness, sampleBusinesses } from './sampleBusinesses';

interface Device {
  pushToken?: string;
  isTrusted: boolean;
}

/** A refusal that the app tells apart by its code. */
export class BankError extends Error {
  readonly extensions: { code: string };
  constructor(code: string, message = code) {
    super(message);
    this.extensions = { code };
  }
}

const userError = (message: string, ...field: string[]) => ({
  userErrors: [{ code: null, field: field.length > 0 ? field : null, message }],
});

/** The bank's memory: businesses, phones and the proofs it has asked for. */
export class Bank {
  readonly businesses: BankBusiness[] = sampleBusinesses();
  readonly #devices = new Map<string, Device>();
  readonly #pushCodes = new Set<string>();
  /** Since when it wants to know again who somebody is. */
  readonly #proofsWanted = new Map<Person, number>();
  /** First answers, by the key with which a request may be repeated. */
  readonly #answers = new Map<string, object>();

  constructor(private readonly push: PushMessages) {}

  businessesOf = ({ email, copyOf = email }: Person) =>
    this.businesses.filter(({ people }) => people.includes(copyOf));

  /**
   * Asks for a fresh proof while the person's `stepUp` is on: a sign-in since then does, and so does
   * a code, once.
   */
  demandProof({ person, authTime }: Session, { stepUp }: Controls, pushCode: string | undefined) {
    if (stepUp === 'none') return void this.#proofsWanted.delete(person);
    if (pushCode && this.#pushCodes.delete(pushCode)) return;
    const wantedSince = this.#proofsWanted.get(person) ?? Math.floor(Date.now() / 1000) + 1;
    this.#proofsWanted.set(person, wantedSince);
    if (Math.max(authTime, person.lastSignIn ?? 0) >= wantedSince) return;
    const codes = {
      push: ['STALE_AUTHENTICATION', 'MISSING_PUSH_CODE'],
      browser: ['STALE_AUTHENTICATION'],
      mfa: ['STALE_AUTHENTICATION', 'MULTI_FACTOR_AUTH_NEEDED'],
    };
    return codes[stepUp].map((code) => new BankError(code));
  }

  /** Requests that any business may send. What they answer is told by the API's schema. */
  mutations(business: BankBusiness, controls: Controls) {
    const { ledger, notifications } = business;
    const once = (key: string, run: () => object) => {
      const known = this.#answers.get(key);
      if (known) return known;
      const answer = run();
      this.#answers.set(key, answer);
      return answer;
    };
    const withdraw = (
      id: string,
      amount: { amount: string },
      run: (from: Account, cents: number) => object,
    ) => {
      const from = ledger.account(id);
      const cents = toCents(amount);
      if (!from) return userError('This account does not exist', 'input', 'bankAccountId');
      if (!(cents > 0)) return userError('Enter an amount', 'input', 'amount');
      if (cents > ledger.balance([id])) return userError('Not enough money', 'input', 'amount');
      return { ...run(from, cents), userErrors: [] };
    };
    const devices = this.#devices;
    const device = (deviceId: string) => {
      const known = devices.get(deviceId) ?? { isTrusted: true };
      devices.set(deviceId, known);
      return known;
    };

    return {
      createIntraLedgoraTransfer: ({ input }: any) =>
        once(input.idempotencyKey, () =>
          withdraw(input.sourceBankAccountId, input.amount, (from, cents) => {
            const to = ledger.account(input.destinationBankAccountId);
            if (!to) throw new BankError('NOT_FOUND');
            return { originatedTransfer: ledger.transfer(from, to, cents, input.description) };
          }),
        ),
      createOriginatedTransfer: ({ input }: any) =>
        once(input.idempotencyKey, () =>
          withdraw(input.bankAccountId, input.amount, (from, cents) => ({
            originatedTransfer: ledger.send(from, cents, 'Recipient', input.description),
          })),
        ),
      updateMerchantAction({ input }: any) {
        if (input.merchantAction === 'mobile_app_initial_sign_in')
          business.firstSignIn ??= new Date().toISOString();
        return { userErrors: [] };
      },
      upsertNotificationSetting({ input: { type, pushMobile, clientMutationId } }: any) {
        notifications.set(type, pushMobile);
        return { clientMutationId, notificationSetting: { type, pushMobile }, userErrors: [] };
      },
      registerMobileDevice({ input }: any) {
        device(input.device.deviceId).pushToken = input.device.pushToken.token;
        return { deviceId: input.device.deviceId };
      },
      deregisterMobileDevice: ({ input }: any) => ({ success: devices.delete(input.deviceId) }),
      enrollTrustedDevice({ input }: any) {
        device(input.deviceId).isTrusted = true;
        return { device: { id: input.deviceId } };
      },
      unenrollTrustedDevice({ input }: any) {
        device(input.deviceId).isTrusted = false;
        return { device: { id: input.deviceId } };
      },
      createPushCodeChallenge: ({ input }: any) => {
        const { isTrusted, pushToken } = device(input.deviceId);
        if (!isTrusted || !controls.deviceTrusted) throw new BankError('TRUSTED_DEVICE_MISMATCH');
        this.sendPushCode(pushToken, controls);
        return { userErrors: [] };
      },
    };
  }

  private sendPushCode(token: string | undefined, { pushDelaySeconds, pushCodeLength }: Controls) {
    const code = Math.random()
      .toString()
      .slice(2, 2 + pushCodeLength)
      .padEnd(pushCodeLength, '7');
    this.#pushCodes.add(code);
    const send = () => token && this.push.send(token, { data: { push_code: code } });
    setTimeout(send, pushDelaySeconds * 1000).unref();
  }
}
