import { randomBytes, randomInt } from 'node:crypto';
import type { Context } from 'hono';
import type { SignedIn } from './bearer';
import type { Session } from './sessions';

const LIFE_MS = 10 * 60_000;
/** Letters and digits that can't be mistaken for one another. */
const letters = 'BCDFGHJKLMNPQRSTVWXZ23456789';

interface Device {
  userCode: string;
  clientId: string;
  scope: string;
  expiresAt: number;
  /** The session in which the device was approved. */
  approvedBy?: Session;
  denied?: boolean;
}

/**
 * Devices without a login page of their own, which wait until a signed-in person confirms their
 * code.
 */
export class Devices {
  readonly #waiting = new Map<string, Device>();

  begin(clientId: string, scope: string) {
    const deviceCode = randomBytes(24).toString('base64url');
    const userCode = Array.from({ length: 8 }, () => letters[randomInt(letters.length)]).join('');
    this.#waiting.set(deviceCode, { userCode, clientId, scope, expiresAt: Date.now() + LIFE_MS });
    return { deviceCode, userCode, expiresIn: LIFE_MS / 1000 };
  }

  find = (userCode: string) =>
    [...this.#waiting.values()].find((device) => device.userCode === userCode);

  deny(userCode: string) {
    const device = this.find(userCode);
    if (device) device.denied = true;
  }

  /**
   * Returns the device once it has been approved, and the reason until then. Its code works once.
   */
  take(deviceCode: string, clientId: string): Device | string {
    const device = this.#waiting.get(deviceCode);
    if (!device || device.clientId !== clientId) return 'invalid_grant';
    if (device.expiresAt <= Date.now()) return 'expired_token';
    if (device.denied) return 'access_denied';
    if (!device.approvedBy) return 'authorization_pending';
    this.#waiting.delete(deviceCode);
    return device;
  }
}

export async function verifyDevice(c: Context<SignedIn>, devices: Devices): Promise<Response> {
  const userCode = new URLSearchParams(await c.req.text()).get('user_code');
  if (!userCode) return c.json({ error: 'invalid_request' }, 400);
  const device = devices.find(userCode);
  if (!device || device.expiresAt <= Date.now()) return c.json({ error: 'not_found' }, 404);
  if (device.approvedBy || device.denied) return c.json({ error: 'conflict' }, 409);
  const session = c.get('session');
  if (device.clientId !== session.clientId) return c.json({ error: 'client_mismatch' }, 403);
  device.approvedBy = session;
  return c.json({ destination_name: 'Ledgora', device_authorization_request_id: userCode });
}
