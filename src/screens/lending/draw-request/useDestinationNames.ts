import { useI18n } from '@ledgora/i18n';
import type { FundaraWithdrawDestination } from './drawEligibility';
import { withdrawStrings } from './strings';

/** Returns an account's name for use in a sentence, and the one for a list. */
export function useDestinationNames() {
  const [i18n] = useI18n(withdrawStrings);
  const nameOr = ({ name, title }: FundaraWithdrawDestination, fallback: string) =>
    name === 'ledgora'
      ? i18n.translate('FundaraWithdraw.destinationName.ledgora')
      : title || fallback;
  return {
    inText: (destination: FundaraWithdrawDestination) =>
      nameOr(destination, i18n.translate('FundaraWithdraw.destinationName.account')),
    inList: (destination: FundaraWithdrawDestination) =>
      nameOr(destination, i18n.translate('FundaraWithdraw.destinationListAccountName')),
  };
}
