import { randomInt } from 'node:crypto';
import { GraphQLError } from 'graphql';
import type { Controls } from '../controls';
import type { Person } from '../people';
import type { PushMessages } from '../pushMessages';
import type { Mutation } from './api.generated';

const CODE_USE_MS = 10_000;

interface Phone {
  pushToken?: string;
  isTrusted: boolean;
}

export const refusal = (code: string) => new GraphQLError(code, { extensions: { code } });

/** The phones that people bank with, and the codes with which they prove who holds them. */
export class Phones {
  /** By person and by the phone's own id: one phone may serve two people. */
  readonly #phones = new Map<string, Phone>();
  readonly #codes = new Map<string, { person: Person; firstUsed?: number }>();

  constructor(private readonly push: PushMessages) {}

  /** A code counts for whom it was sent to, and for no longer than it takes to repeat what waited. */
  takeCode(person: Person, code = ''): boolean {
    const known = this.#codes.get(code);
    if (known?.person !== person) return false;
    known.firstUsed ??= Date.now();
    return Date.now() - known.firstUsed < CODE_USE_MS;
  }

  rules(person: Person, controls: Controls) {
    const keyOf = (deviceId: string) => `${person.email} ${deviceId}`;
    const phoneOf = (deviceId: string) => {
      const phone = this.#phones.get(keyOf(deviceId)) ?? { isTrusted: false };
      this.#phones.set(keyOf(deviceId), phone);
      return phone;
    };
    return {
      registerMobileDevice: ({ input: { device } }) => {
        phoneOf(device.deviceId).pushToken = device.pushToken.token;
        return { deviceId: device.deviceId };
      },
      deregisterMobileDevice: ({ input: { deviceId } }) => ({
        success: this.#phones.delete(keyOf(deviceId)),
      }),
      enrollTrustedDevice: ({ input: { deviceId } }) => {
        phoneOf(deviceId).isTrusted = true;
        return { device: { id: deviceId } };
      },
      unenrollTrustedDevice: ({ input: { deviceId } }) => {
        phoneOf(deviceId).isTrusted = false;
        return { device: { id: deviceId } };
      },
      createPushCodeChallenge: ({ input: { deviceId } }) => {
        const phone = this.#phones.get(keyOf(deviceId));
        if (phone?.isTrusted === false || !controls.deviceTrusted)
          throw refusal('TRUSTED_DEVICE_MISMATCH');
        // Whether a phone is known is nobody else's business: no code comes, and that is all.
        if (phone?.pushToken) this.#sendCode(person, phone.pushToken, controls);
        return { userErrors: [] };
      },
    } satisfies Partial<Mutation>;
  }

  #sendCode(person: Person, token: string, { pushCodeLength, pushDelaySeconds }: Controls) {
    const code = Array.from({ length: pushCodeLength }, () => randomInt(10)).join('');
    this.#codes.set(code, { person });
    const send = () => this.push.send(token, { data: { push_code: code } });
    setTimeout(send, pushDelaySeconds * 1000).unref();
  }
}
