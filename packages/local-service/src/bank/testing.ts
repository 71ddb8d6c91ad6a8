import { createHash } from 'node:crypto';
import { CompactEncrypt, importJWK } from 'jose';
import { issuerKey } from '../cardIssuer';
import { type Controls, changeControls } from '../controls';
import { createService, type Service } from '../service';
import { appOperations } from './appOperations';
import { type BankEvent, bankEvents } from './days';

export { isWorkday } from './workdays';

export const COFFEE = '6f2d1c94-8b07-4e35-a1d6-3c90be57f412';
export const ROASTERY = 'c3a85e07-12fb-4d69-9e48-07d1f6a2b83c';
export const PRINTS = '2b90d6f3-e471-4c0e-9d35-af8816c7520e';
export const STUDIO = 'ae54f9d1-7c26-4b80-b3e2-6810d5c9a7f3';

const registration = `mutation ($device: DeviceRegisterInput!, $input: EnrollTrustedDeviceInput!) {
  registerMobileDevice(input: { device: $device }) { deviceId }
  enrollTrustedDevice(input: $input) { device { id } }
}`;

const addresses: Record<string, (business: string) => [host: string, path: string]> = {
  admin: () => ['harbor-coffee.shops', '/admin/api/2026-07/graphql'],
  banking: (business) => ['banking', `/banking/businesses/${business}/graphql`],
  bankingDrovanneProxy: () => ['banking', '/drovanne/graphql'],
  bankingPublic: () => ['banking', '/banking/graphql'],
};

/** A PIN as a phone sends it. */
export async function encryptPin(pin: string) {
  const { key_id: kid, jwk } = issuerKey();
  return new CompactEncrypt(new TextEncoder().encode(pin))
    .setProtectedHeader({ alg: 'RSA-OAEP', enc: 'A128CBC-HS256', kid })
    .encrypt(await importJWK(jwk, 'RSA-OAEP'));
}

interface Question {
  query: string;
  operationName?: string;
  variables?: object;
}

/** A sample person who has just signed in, and the addresses that they can ask. */
export function signIn(email = 'owner@harbor.example', service: Service = createService()) {
  const { world } = service;
  const person = world.person(email);
  if (!person) throw new Error(`Nobody is called ${email}`);
  const session = world.sessions.open(person, 'test');
  const token = world.sessions.issue(session, 'openid', 1800).access_token;

  const send = (host: string, path: string, body: Question, headers: Record<string, string> = {}) =>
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

  /** Sends one of the app's own operations; gives the body of the answer. */
  async function run(name: string, variables?: object, business = COFFEE) {
    const operation = appOperations.find((known) => known.name === name);
    const [host, path] = addresses[operation?.client ?? '']?.(business) ?? [];
    if (!operation || !host || !path) throw new Error(`The app never asks for ${name}`);
    const body = { operationName: name, query: operation.text, variables };
    return (await send(host, path, body, { 'x-business-uuid': business })).json();
  }

  /** Uploads a photo as the app does. `sent` can differ from what was announced. */
  async function upload(photo: Uint8Array<ArrayBuffer>, sent = photo, business = COFFEE) {
    const input = {
      fileName: 'front.png',
      byteSize: photo.length,
      checksum: createHash('md5').update(photo).digest('base64'),
      contentType: 'PNG',
      purpose: 'CHECK_DEPOSIT',
    };
    const { data: link } = await run('FileUploadLink', { input }, business);
    const { signedId, signedUrl, headers } = link.createFileUploadLink.fileUploadLink;
    const { status } = await service.fetch(
      new Request(signedUrl.replace('https:', 'http:'), {
        method: 'PUT',
        body: sent,
        headers: headers.map(({ name, value }: Record<string, string>) => [name, value]),
      }),
    );
    const { data: end } = await run('FinalizeFileUpload', { input: { signedId } }, business);
    return { status, linkId: signedId, id: end.finalizeFileUpload.uploadedFile?.signedId ?? '' };
  }

  return {
    service,
    person,
    send,
    ask,
    run,
    upload,
    change: (controls: Partial<Controls>) => changeControls(world.controls(person), controls),
    /** Triggers an event at the bank for one business; returns how many records it changed. */
    happen: (event: BankEvent, business = COFFEE) =>
      bankEvents.find(({ id }) => id === event)?.run(world.bank, person, business),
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
