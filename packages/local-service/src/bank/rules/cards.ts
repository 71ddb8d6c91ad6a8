/*
 * Holds the rules for a business's cards: locking, PINs, activation, ordering and the keys for
 * showing card details. Changes to an existing card share one path, which finds the card, checks
 * that cards are turned on, runs the specific rule and answers with the card as it is afterwards.
 * A rule reports a problem by returning a refusal, and success by returning nothing. Ordering a
 * card runs under the client's idempotency key.
 */
import { randomBytes } from 'node:crypto';
import { decryptPin } from '../../cardIssuer';
import { toCard } from '../answers/cards';
import type { Mutation } from '../api.generated';
import type { BankBusiness, Card } from '../BankBusiness';
import type { CardSecrets } from '../CardSecrets';
import { activateCard, issueCard } from '../issueCard';
import { answerMutation, once, Refusal } from './refusals';

const NO_CARD = new Refusal('This card doesn’t exist.', ['cardId']);
const NO_PIN = new Refusal('This PIN can’t be used.', ['pin']);

export const cardRules = (business: BankBusiness, secrets: CardSecrets) => {
  const { cards, ledger } = business;
  /** Finds one of the user's own cards; those of colleagues can't be changed. */
  const find = (wanted: string) => cards.find(({ id, heldBy }) => id === wanted && !heldBy);

  /** Changes a card that the customer named. */
  const change = (cardId: string, run: (card: Card) => Refusal | undefined) =>
    answerMutation(() => {
      const card = find(cardId);
      if (!card) return NO_CARD;
      if (business.cardsDisabled) return new Refusal('Your cards are turned off.');
      // The card is converted only after run has finished, so the answer shows its new state. A
      // refusal from run takes the place of that answer.
      return run(card) ?? { card: toCard(business, card) };
    });
  // Moves a card from exactly one state to another. Locking twice is refused the second time,
  // because the card is no longer active.
  const turn = (cardId: string, from: Card['status'], to: Card['status'], problem: string) =>
    change(cardId, (card) => {
      if (card.status !== from) return new Refusal(problem);
      card.status = to;
    });
  // Returns nothing when the PIN was set. A PIN that can't be decrypted leaves the old one in
  // place.
  function setPin(card: Card, encryptedPin: string): Refusal | undefined {
    const pin = decryptPin(encryptedPin);
    if (!pin) return NO_PIN;
    card.pin = pin;
  }

  return {
    bankingLockCard: ({ input }) =>
      turn(input.cardId, 'active', 'locked', 'Only an active card can be locked.'),
    bankingUnlockCard: ({ input }) =>
      turn(input.cardId, 'locked', 'active', 'This card isn’t locked.'),

    // State and last digits are checked before the PIN is touched, and the card is activated only
    // once its PIN was accepted. A refusal at any step leaves the card inactive.
    bankingSetCardPinAndActivate: ({ input: { cardId, last4, pin } }) =>
      change(cardId, (card) => {
        if (card.status !== 'inactive') return new Refusal('This card can’t be activated.');
        if (card.last4 !== last4) return new Refusal('These digits don’t match.', ['last4']);
        const refusal = setPin(card, pin);
        if (!refusal) activateCard(business, card);
        return refusal;
      }),

    bankingSetPin: ({ input: { cardId, pin } }) =>
      change(cardId, (card) =>
        card.status === 'active'
          ? setPin(card, pin)
          : new Refusal('This card has no PIN to change.'),
      ),

    createCard: ({ input }) =>
      once(business, 'createCard', input.idempotencyKey, () => {
        // All checks come before the first change, so a refused order leaves neither a card nor a
        // new address behind.
        const { deliveryAddress: address, fundingSource, kind } = input;
        const account = ledger.openAccounts.find(({ id }) => id === fundingSource.bankAccountId);
        if (business.cardsDisabled) return new Refusal('Your cards are turned off.');
        if (!account?.primary)
          return new Refusal('Cards can’t be ordered for this account.', ['fundingSource']);
        if (input.cardHolderId !== business.holder.id)
          return new Refusal('This person can’t hold cards.', ['cardHolderId']);
        // Accepts "12345" and "12345-6789", but not "123456789" or a code with blanks around it.
        if (!/^\d{5}(-\d{4})?$/.test(address.zip))
          return new Refusal('Enter a valid ZIP code.', ['deliveryAddress', 'zip']);
        // A virtual card isn't sent anywhere, so it doesn't replace the shipping address.
        if (kind === 'physical') business.shippingAddress = address;
        return { card: toCard(business, issueCard(business, account.id, kind, address)) };
      }),

    bankingCreateCardDetailsEncryptedKey: ({ input: { cardId } }) =>
      answerMutation(() => {
        const card = find(cardId);
        // Card details are for active virtual cards. A physical or locked card gets the same
        // refusal as an unknown one.
        return card?.kind === 'virtual' && card.status === 'active'
          ? { encryptedKey: { secret: secrets.create(business, card) } }
          : NO_CARD;
      }),

    createEphemeralKey: ({ input: { cardId } }) =>
      answerMutation(() => {
        // Here any kind of card will do, as long as it is active and the user's own.
        if (find(cardId)?.status !== 'active') return NO_CARD;
        // The expiry is in whole seconds, not milliseconds, and lies 3600 seconds, one hour,
        // ahead. The field names in snake case are part of the JSON that the client gets as text.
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
