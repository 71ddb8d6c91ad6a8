import { http } from '@ledgora/platform';
import { CARD_ISSUER_HOST } from '#core/settings';
import { encryptJwe } from './encryptJwe';

/** The form in which a PIN leaves the phone: only the card's issuer can read it. */
export async function encryptPin(pin: string): Promise<string> {
  // Asked for each time: the issuer changes its key whenever it likes.
  const answer = await http.fetch(`https://${CARD_ISSUER_HOST}/v1/keys`);
  const { jwk, key_id: keyId } = await answer.json();
  return encryptJwe(pin, jwk, keyId);
}
