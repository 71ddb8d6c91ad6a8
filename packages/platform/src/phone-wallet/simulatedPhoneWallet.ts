import { automated } from '../simulator/automated';
import { createSetting } from '../simulator/setting';

/** The last four digits of the cards in the wallet. */
export const walletCards = createSetting<readonly string[]>('walletCards', []);

/**
 * What the wallet says when it is asked whether it takes a card. "by card" says yes to each that it
 * doesn't hold yet; "verify" holds the card, but must still learn who its owner is; "silent" never
 * answers.
 */
export const walletCheck = createSetting<
  'by card' | 'no' | 'verify' | 'error' | 'crash' | 'silent'
>('walletCheck', 'by card');

/**
 * What happens on the wallet's own screens: "ask" shows them. The two ways back differ in their code,
 * and "silent" goes back without a word.
 */
export const walletAnswer = createSetting<
  'ask' | 'add' | 'cancelled' | 'USER_CANCELED' | 'fail' | 'silent'
>('walletAnswer', automated ? 'add' : 'ask');
