import { Observability } from '@ledgora/observability';
import {
  answerWithin,
  canAddCardToWallet,
  WalletProvisioningNativeModule,
  type WalletToken,
} from '@ledgora/platform';
import { useCreateEphemeralKeyMutation } from '#api/banking/cards';
import { useOwnScreen } from '#core/navigation';
import { reportAddToWalletCompleted, reportAddToWalletPressed, useSessionIds } from '#core/reports';
import { askBank } from '#core/submission';

const tag = 'useWalletProvisioning';
const FAILED = 'Failed to add card to wallet';
/** How long the wallet may take to say whether it accepts a card. */
const CHECK_WITHIN_MS = 3000;

export interface CardForWallet {
  id: string;
  last4: string;
  holderName: string;
  brand: string;
}
export interface WalletEntry {
  /** The wallet provider's id of the card. */
  primaryAccountIdentifier?: string | null;
}

/** An error says why the card isn't in the wallet. */
export type ProvisioningOutcome = 'succeeded' | 'cancelled' | Error;

/** The wallet provider's codes for a cancellation by the user. */
const cancelCodes: unknown[] = ['cancelled', 'USER_CANCELED'];

/** The question that the wallet is asked before the card is added. */
export const walletCheckFor = (last4: string, wallet: WalletEntry) => ({
  primaryAccountIdentifier: wallet.primaryAccountIdentifier || null,
  cardLastFour: last4,
  supportsTapToPay: false,
  testEnvironment: false,
});

/** Adds a card to the phone's wallet, which shows its own screens for that. */
export function useWalletProvisioning({
  card,
  wallet,
}: {
  card: CardForWallet;
  wallet: WalletEntry;
}) {
  const [createKey, { loading }] = useCreateEphemeralKeyMutation();
  const { identityUuid, sessionId, businessId, shopId } = useSessionIds();
  const { isOpen } = useOwnScreen();

  /** Without all of these ids, no events are reported. */
  const ids =
    identityUuid && businessId && sessionId && shopId
      ? { identityUuid, businessId, sessionId, shopId, cardId: card.id }
      : undefined;

  async function provision(): Promise<ProvisioningOutcome> {
    const key = await askBank(
      () => createKey({ variables: { cardId: card.id } }),
      ({ ephemeralKey }) => ephemeralKey?.rawJson,
    );
    if (key.status === 'cancelled') return 'cancelled';
    if (key.status !== 'done') {
      if (key.error) throw key.error;
      return new Error(key.userErrors[0]?.message || FAILED);
    }

    const { isTaken, pendingToken } = await askWallet(card.last4, wallet);
    if (!isTaken) return new Error('Cannot add card to wallet');
    // The user has left the screen meanwhile.
    if (!isOpen()) return 'cancelled';
    await WalletProvisioningNativeModule.present(
      key.made,
      {
        name: card.holderName,
        lastFour: card.last4,
        description: 'Vendrix Ledgora Card',
        brand: card.brand,
        primaryAccountIdentifier: wallet.primaryAccountIdentifier || null,
      },
      false,
      pendingToken,
    );
    return 'succeeded';
  }

  async function initiateProvisioning(): Promise<ProvisioningOutcome> {
    if (ids) reportAddToWalletPressed(ids);
    let outcome: ProvisioningOutcome;
    try {
      outcome = await provision();
      if (outcome === 'cancelled') return outcome;
    } catch (failure) {
      const nativeCode = (failure as { code?: unknown } | null)?.code;
      if (cancelCodes.includes(nativeCode)) return 'cancelled';
      const isError = failure instanceof Error;
      outcome = new Error(FAILED, isError ? { cause: failure } : undefined);
      outcome.name = 'WalletProvisioningError';
      Observability.logger.error({
        tags: [tag],
        message: FAILED,
        error: outcome,
        metadata: {
          cardId: card.id,
          nativeCode,
          nativeMessage: isError ? failure.message : String(failure),
        },
      });
    }
    if (ids)
      reportAddToWalletCompleted({
        ...ids,
        failureError: outcome instanceof Error ? outcome.message : undefined,
      });
    return outcome;
  }

  return { loading, initiateProvisioning };
}

interface WalletAnswer {
  isTaken: boolean;
  /** Set when the wallet has the card already, but the user still has to prove their identity. */
  pendingToken: WalletToken | null;
}

async function askWallet(last4: string, wallet: WalletEntry): Promise<WalletAnswer> {
  try {
    const check = canAddCardToWallet(walletCheckFor(last4, wallet));
    const answer = await answerWithin(CHECK_WITHIN_MS, check);
    if (!answer) throw new Error('The wallet did not answer');
    const { canAddCard, details } = answer;
    const token = details?.token;
    if (token?.state !== 'TOKEN_STATE_NEEDS_IDENTITY_VERIFICATION')
      return { isTaken: canAddCard, pendingToken: null };
    const { id, serviceProvider, network } = token;
    return { isTaken: true, pendingToken: { id, serviceProvider, network } };
  } catch (error) {
    Observability.logger.error({
      tags: [tag, 'canAddCardToWallet'],
      message: 'Exception checking wallet token status',
      error: error instanceof Error ? error : new Error(String(error)),
    });
    // The wallet's own screens will tell the user if it doesn't accept the card.
    return { isTaken: true, pendingToken: null };
  }
}
