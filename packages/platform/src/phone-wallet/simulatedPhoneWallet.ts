import { automated } from '../simulator/automated';
import { createSetting } from '../simulator/setting';

/** The last four digits of the cards in the wallet. */
export const walletCards = createSetting<readonly string[]>('walletCards', []);

/**
 * What the wallet answers when the app asks whether a card can be added. "by card": yes, unless the
 * wallet already has it; "verify": the card is there, but the user must still verify their
 * identity; "silent": it never answers.
 */
export const walletCheck = createSetting<
  'by card' | 'no' | 'verify' | 'error' | 'crash' | 'silent'
>('walletCheck', 'by card');

/**
 * What happens on the wallet's own screens. "ask" shows them. The user can cancel with either of
 * two codes; with "silent" the app never gets an answer.
 */
export const walletAnswer = createSetting<
  'ask' | 'add' | 'cancelled' | 'USER_CANCELED' | 'fail' | 'silent'
>('walletAnswer', automated ? 'add' : 'ask');
