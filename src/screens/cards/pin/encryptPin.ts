import { http } from '@ledgora/platform';
import { CARD_ISSUER_HOST } from '#core/settings';
import { encryptJwe } from './encryptJwe';

/** Encrypts a PIN so that only the card's issuer can read it. */
export async function encryptPin(pin: string): Promise<string> {
  // Loaded each time, because the issuer may change its key at any time.
  const answer = await http.fetch(`https://${CARD_ISSUER_HOST}/v1/keys`);
  const { jwk, key_id: keyId } = await answer.json();
  return encryptJwe(pin, jwk, keyId);
}
