import { randomBytes } from 'node:crypto';
import { toCard } from '../answers/cards';
import type { Mutation } from '../api.generated';
import type { BankBusiness, Card } from '../BankBusiness';
import { daysFromNow, workdaysFrom } from '../calendar';
import { newId } from '../ids';
import { once, Refusal, settle } from './refusals';

const NO_CARD = new Refusal('This card doesn’t exist.', ['cardId']);
/** A PIN travels encrypted; the card's maker alone can read it. */
const isEncrypted = (pin: string) => /^[\w-]+(\.[\w-]*){4}$/.test(pin);

export const cardRules = (business: BankBusiness) => {
  const { cards, ledger } = business;

  /** Changes a card that the customer named. */
  const change = (cardId: string, run: (card: Card) => Refusal | undefined) =>
    settle(() => {
      const card = cards.find(({ id }) => id === cardId);
      if (!card) return NO_CARD;
      return run(card) ?? { card: toCard(business, card) };
    });
  const turn = (cardId: string, from: Card['status'], to: Card['status'], problem: string) =>
    change(cardId, (card) => {
      if (card.status !== from) return new Refusal(problem);
      card.status = to;
    });

  return {
    bankingLockCard: ({ input }) =>
      turn(input.cardId, 'active', 'locked', 'Only an active card can be locked.'),
    bankingUnlockCard: ({ input }) =>
      turn(input.cardId, 'locked', 'active', 'This card isn’t locked.'),

    bankingSetCardPinAndActivate: ({ input: { cardId, last4, pin } }) =>
      change(cardId, (card) => {
        if (card.status !== 'inactive') return new Refusal('This card can’t be activated.');
        if (card.last4 !== last4) return new Refusal('These digits don’t match.', ['last4']);
        if (!isEncrypted(pin)) return new Refusal('This PIN can’t be used.', ['pin']);
        card.status = 'active';
        card.wasEverActive = true;
        if (card.delivery) card.delivery.status = 'delivered';
        const replaced = cards.find(({ id }) => id === card.replacementForId);
        if (replaced?.status === 'active') replaced.status = 'canceled';
      }),

    bankingSetPin: ({ input: { cardId, pin } }) =>
      change(cardId, (card) => {
        if (card.status !== 'active') return new Refusal('This card has no PIN to change.');
        if (!isEncrypted(pin)) return new Refusal('This PIN can’t be used.', ['pin']);
      }),

    createCard: ({ input }) =>
      once(business, input.idempotencyKey, () => {
        const { deliveryAddress: address, fundingSource, kind } = input;
        const account = ledger.openAccounts.find(({ id }) => id === fundingSource.bankAccountId);
        if (!account?.primary)
          return new Refusal('Cards can’t be ordered for this account.', ['fundingSource']);
        if (input.cardHolderId !== business.holder.id)
          return new Refusal('This person can’t hold cards.', ['cardHolderId']);
        if (!/^\d{5}(-\d{4})?$/.test(address.zip))
          return new Refusal('Enter a valid ZIP code.', ['deliveryAddress', 'zip']);
        const isPhysical = kind === 'physical';
        const card: Card = {
          id: newId(),
          kind,
          accountId: account.id,
          last4: String(1000 + (randomBytes(2).readUInt16BE() % 9000)),
          status: isPhysical ? 'inactive' : 'active',
          createdAt: new Date(),
          expires: daysFromNow(4 * 365),
          wasEverActive: !isPhysical,
          delivery: isPhysical
            ? { status: 'pending', expected: workdaysFrom(new Date(), 8), address }
            : undefined,
          dailyCents: 5_000_00,
          dailyCashCents: 500_00,
        };
        if (isPhysical) business.shippingAddress = address;
        cards.unshift(card);
        return { card: toCard(business, card) };
      }),

    bankingCreateCardDetailsEncryptedKey: ({ input: { cardId } }) =>
      settle(() =>
        cards.some(
          ({ id, kind, status }) => id === cardId && kind === 'virtual' && status === 'active',
        )
          ? { encryptedKey: { secret: `ek_${randomBytes(24).toString('base64url')}` } }
          : NO_CARD,
      ),

    createEphemeralKey: ({ input: { cardId } }) =>
      settle(() => {
        if (!cards.some(({ id, status }) => id === cardId && status === 'active')) return NO_CARD;
        const key = {
          id: `ephkey_${randomBytes(12).toString('hex')}`,
          secret: randomBytes(24).toString('base64url'),
          associated_objects: [{ type: 'issuing.card', id: cardId }],
          expires: Math.floor(Date.now() / 1000) + 3600,
        };
        return { ephemeralKey: { id: key.id, rawJson: JSON.stringify(key) } };
      }),
  } satisfies Partial<Mutation>;
};
