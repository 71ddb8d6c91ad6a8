import { useI18n } from '@ledgora/i18n';
import { useCallback } from 'react';
import { CardCancellationReason, CardKind, CardStatus } from '#core/schema';
import { accountStrings } from './strings';

/** Shows the last digits like "·· 4821". */
export const formatAccountNumber = (lastDigits: string | null | undefined) =>
  lastDigits ? `·· ${lastDigits}` : undefined;

export function useBankAccountDisplayName() {
  const [i18n] = useI18n(accountStrings);
  const main = i18n.translate('primaryAccountNickname');
  return useCallback(
    ({ nickname, primary }: { nickname?: string | null; primary: boolean }) =>
      primary ? main : (nickname ?? ''),
    [main],
  );
}

/** Rounded down, so that the app never promises a higher yield than the bank pays. */
export const apyPercentageFormat = {
  minimumFractionDigits: 2,
  maximumFractionDigits: 2,
  roundingMode: 'floor',
} as const;

interface CardFacts {
  status: CardStatus;
  cancellationReason?: CardCancellationReason | null;
  kind: CardKind;
  wasReplaced?: boolean | null;
}

/** The only cancelled card that is still shown: its owner has to order a new one. */
export const isUnreplacedFraudCanceledPhysicalCard = (card: CardFacts) =>
  card.status === CardStatus.Canceled &&
  card.cancellationReason === CardCancellationReason.UserReportedFraud &&
  card.kind === CardKind.Physical &&
  !card.wasReplaced;
