import { randomInt } from 'node:crypto';
import { GraphQLError } from 'graphql';
import type { Controls } from '../controls';
import type { Person } from '../people';
import type { PushMessage, PushMessages } from '../pushMessages';
import type { Mutation } from './api.generated';

/** Messages go a longer way than answers do. */
const FASTEST_PUSH_MS = 250;

interface Phone {
  pushToken?: string;
  /** From the start: people register a phone moments after they signed in on it. */
  isTrusted: boolean;
}

export const refusal = (code: string) => new GraphQLError(code, { extensions: { code } });

/** The phones that people bank with, and the codes with which they prove who holds them. */
export class Phones {
  /** By person and by the phone's own id: one phone may serve two people. */
  readonly #phones = new Map<string, Phone>();
  readonly #codes = new Map<string, Person>();

  constructor(private readonly push: PushMessages) {}

  /** A code counts once, and only for whom it was sent to. */
  takeCode(person: Person, code = ''): boolean {
    return this.#codes.get(code) === person && this.#codes.delete(code);
  }

  /** Tells a person something, on each of their phones. */
  notify(person: Person, message: PushMessage) {
    for (const [key, { pushToken }] of this.#phones)
      if (pushToken && key.startsWith(`${person.email} `)) this.push.send(pushToken, message);
  }

  rules(person: Person, controls: Controls) {
    const keyOf = (deviceId: string) => `${person.email} ${deviceId}`;
    const phoneOf = (deviceId: string) => {
      const phone = this.#phones.get(keyOf(deviceId)) ?? { isTrusted: true };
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
    this.#codes.set(code, person);
    const send = () => this.push.send(token, { data: { push_code: code } });
    setTimeout(send, FASTEST_PUSH_MS + pushDelaySeconds * 1000).unref();
  }
}
