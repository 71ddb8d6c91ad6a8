import { bytesToBase64Url, utf8ToBytes, uuid } from '@ledgora/platform';
import type { Account } from '../account';
import { DPoPSendError } from '../errors';
import type { IdentityNetworkWrapper, ProofGenerator } from '../network/IdentityNetworkWrapper';
import { nativeModule } from './nativeModule';
import type { OAuthTokenManager } from './TokenManager';

const keyNameOf = (deviceId: string) => `com.vendrix.varimo.dpop.${deviceId}`;
const encode = (part: object) => bytesToBase64Url(utf8ToBytes(JSON.stringify(part)));

/** Proves that requests come from this device, with a private key that never leaves it (RFC 9449). */
export class DPoPManager {
  constructor(
    private readonly tokenManager: OAuthTokenManager,
    private readonly network: IdentityNetworkWrapper,
  ) {}

  fetchOrCreateDPoPKey = async (deviceId: string, accessGroup: string, isRotation = false) =>
    nativeModule().generateProofOfPossessionKeys(keyNameOf(deviceId), accessGroup, isRotation);

  deleteDPoPKey = async (deviceId: string) =>
    nativeModule().deleteProofOfPossessionKeys(keyNameOf(deviceId));

  async generateDPoPHeader(
    deviceId: string,
    accessGroup: string,
    method: string,
    url: string,
    isRotation = false,
  ): Promise<string> {
    const { keyComponents } = await this.fetchOrCreateDPoPKey(deviceId, accessGroup, isRotation);
    const { modulus: n, publicExponent: e } = keyComponents;
    const text = [
      encode({ typ: 'dpop+jwt', alg: 'RS256', jwk: { kty: 'RSA', n, e } }),
      // The identity service counts in milliseconds here.
      encode({ jti: uuid(), htm: method, htu: url, iat: Date.now() }),
    ].join('.');
    const signature = await nativeModule().signWithProofOfPossessionKey(
      keyNameOf(deviceId),
      accessGroup,
      text,
    );
    const forUrl = signature.replaceAll('=', '').replaceAll('+', '-').replaceAll('/', '_');
    return `${text}.${forUrl}`;
  }

  getDPoPHeaderGenerator =
    (deviceId: string, accessGroup: string, isRotation = false): ProofGenerator =>
    (method, url) =>
      this.generateDPoPHeader(deviceId, accessGroup, method, url, isRotation);

  /** The proof contains the public key. */
  async sendProofOfPossessionKey(
    account: Account,
    deviceId: string,
    accessGroup: string,
    isRotation = false,
  ): Promise<unknown> {
    const prove = this.getDPoPHeaderGenerator(deviceId, accessGroup, isRotation);
    const send = async () => {
      const token = await this.tokenManager.requestAccessToIdentityAndSchedulePrefetch(account);
      return this.network.sendDPoPPublicKey(token, prove);
    };
    return send().catch((error) => {
      if (error instanceof DPoPSendError && error.isAuthError) return send();
      throw error;
    });
  }
}
