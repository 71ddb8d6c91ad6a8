import { randomInt } from 'node:crypto';
import { GraphQLError } from 'graphql';
import type { Controls } from '../controls';
import type { Person } from '../people';
import type { PushMessage, PushMessages } from '../pushMessages';
import type { Mutation } from './api.generated';

/** Push messages take longer than responses. */
const FASTEST_PUSH_MS = 250;

interface Phone {
  pushToken?: string;
  /** True from the start, since the app registers a phone right after a sign-in. */
  isTrusted: boolean;
}

export const refusal = (code: string) => new GraphQLError(code, { extensions: { code } });

/** The registered phones, and the codes sent to them that prove who holds them. */
export class Phones {
  /** By person and by the phone's own id: one phone may serve two people. */
  readonly #phones = new Map<string, Phone>();
  readonly #codes = new Map<string, Person>();

  constructor(private readonly push: PushMessages) {}

  /** A code works once, and only for the person it was sent to. */
  takeCode(person: Person, code = ''): boolean {
    return this.#codes.get(code) === person && this.#codes.delete(code);
  }

  /** Sends a push message to each of a person's phones. */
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
        // The response doesn't reveal whether the phone is known: an unknown one just gets no code.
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
