import { randomBytes } from 'node:crypto';
import type { BankBusiness, Card } from './BankBusiness';

interface Owner {
  business: BankBusiness;
  card: Card;
}

/** Secrets that each let the card processor's page show one card's number once. */
export class CardSecrets {
  readonly #owners = new Map<string, Owner>();

  create(business: BankBusiness, card: Card): string {
    const secret = `ek_${randomBytes(24).toString('base64url')}`;
    this.#owners.set(secret, { business, card });
    return secret;
  }

  /** Returns whose number to show. A secret works only once. */
  take(secret: string): Owner | undefined {
    const owner = this.#owners.get(secret);
    this.#owners.delete(secret);
    return owner;
  }
}
