import { useI18n } from '@ledgora/i18n';
import { withdrawStrings } from './strings';

/** Names a draw after the day on which it was requested. */
export function useDrawName() {
  const [i18n] = useI18n(withdrawStrings);
  return (moment: Date) =>
    i18n.translate('FundaraWithdraw.drawDate', {
      date: i18n.formatDate(moment, { month: 'short', day: 'numeric' }),
    });
}
