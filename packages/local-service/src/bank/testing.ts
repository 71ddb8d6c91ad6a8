import { type Controls, changeControls } from '../controls';
import { createService, type Service } from '../service';

export const COFFEE = '6f2d1c94-8b07-4e35-a1d6-3c90be57f412';
export const STUDIO = 'ae54f9d1-7c26-4b80-b3e2-6810d5c9a7f3';

const registration = `mutation ($device: DeviceRegisterInput!, $input: EnrollTrustedDeviceInput!) {
  registerMobileDevice(input: { device: $device }) { deviceId }
  enrollTrustedDevice(input: $input) { device { id } }
}`;

interface Request {
  query: string;
  operationName?: string;
  variables?: Record<string, unknown>;
}

/** A sample person who has just signed in, and the addresses that they can ask. */
export function signIn(email = 'owner@harbor.example', service: Service = createService()) {
  const { world } = service;
  const person = world.person(email);
  if (!person) throw new Error(`Nobody is called ${email}`);
  const session = world.sessions.open(person, 'test');
  const token = world.sessions.issue(session, 'openid', 1800).access_token;

  const send = (host: string, path: string, body: Request, headers: Record<string, string> = {}) =>
    service.fetch(
      new Request(`http://${host}.ledgora.localhost${path}`, {
        method: 'POST',
        headers: { authorization: `Bearer ${token}`, ...headers },
        body: JSON.stringify(body),
      }),
    );
  /** Asks a business's endpoint; gives the body of the answer. */
  const ask = async (query: string, variables?: Record<string, unknown>, business = COFFEE) =>
    (await send('banking', `/banking/businesses/${business}/graphql`, { query, variables })).json();

  return {
    service,
    person,
    send,
    ask,
    change: (controls: Partial<Controls>) => changeControls(world.controls(person), controls),
    /** Makes a phone known to the bank, and trusted. */
    registerPhone: (deviceId: string) =>
      ask(registration, {
        input: { deviceId },
        device: {
          deviceId,
          pushToken: { token: `token of ${deviceId}`, type: 'FCM' },
          appVersion: '1.0.0',
          clientSdkVersion: '0',
          deviceOs: 'ANDROID',
          locale: 'en',
          make: 'Acme',
          model: 'One',
          osVersion: '15',
          timeZone: 'UTC',
        },
      }),
  };
}
