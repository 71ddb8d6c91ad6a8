import { useI18n } from '@ledgora/i18n';
import { useNavigation } from '@react-navigation/native';
import { useCheckDepositAvailability } from '#components/check-deposits';
import { getCheckDepositTransactionDetails } from './checkDepositDetails';
import { primaryActionFooterStrings } from './strings';
import type { TransactionV3Fragment } from './useTransactionDetailsScreenQuery';

/** The button that retries the deposit of a check that the bank couldn't read. */
export function usePrimaryActionFooter(transaction?: TransactionV3Fragment) {
  const [i18n] = useI18n(primaryActionFooterStrings);
  const navigation = useNavigation();
  const { isAvailable } = useCheckDepositAvailability();
  const details = getCheckDepositTransactionDetails(transaction?.metadata ?? null);
  if (details?.variant !== 'actionRequired' || !isAvailable) return undefined;

  return {
    children: i18n.translate('retryCheckDeposit'),
    accessibilityLabel: i18n.translate('retryCheckDepositAccessibilityLabel'),
    accessibilityHint: i18n.translate('retryCheckDepositAccessibilityHint'),
    trackingName: 'TransactionDetailsRetryCheckDepositButton',
    onPress() {
      navigation.goBack();
      navigation.navigate('MoveMoneySheet', {
        initialAction: 'checkDeposit',
        checkDepositId: details.checkDeposit.id,
      });
    },
  };
}
