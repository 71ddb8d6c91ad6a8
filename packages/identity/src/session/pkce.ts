import { bytesToBase64Url, hexToBytes, randomBytes, sha256 } from '@ledgora/platform';

export const generateRandomBase64UrlBytes = (count: number) => bytesToBase64Url(randomBytes(count));

/** The verifier of one login and its challenge (RFC 7636). */
export async function createPKCEChallenge() {
  const codeVerifier = generateRandomBase64UrlBytes(64);
  return {
    codeVerifier,
    codeChallenge: bytesToBase64Url(hexToBytes(await sha256(codeVerifier))),
    codeChallengeMethod: 'S256',
  };
}
