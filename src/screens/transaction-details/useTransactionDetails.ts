import { type I18n, useI18n } from '@ledgora/i18n';
import { useLinking } from '#components/links';
import type { MenuAction } from '#components/popover-menu';
import { useShowToast } from '#components/toasts';
import { useIsDomesticUSWiresEnabled } from '#core/flags';
import { DisputableStatus } from '#core/schema';
import { SUPPORT_URL } from '#core/settings';
import {
  getTransactionDisplayTypeTranslationKey,
  getTransactionDisplayTypeTranslationKeyFromDisplayTypeKey,
  isDomesticUSWireTransfer,
} from '#screens/transactions';
import { transactionDetailsStrings } from './strings';
import type { TransactionV3Fragment } from './useTransactionDetailsScreenQuery';

const contactUrl = new URL('/en/support/support-type', SUPPORT_URL).href;

interface TransactionDetailsInput {
  transaction?: TransactionV3Fragment;
  /** The kind of transaction, for the title while it loads. */
  displayTypeKey?: string;
  /** True after the user has submitted a dispute, which the bank's answers may not have yet. */
  disputeSubmitted: boolean;
  onDisputePress: () => void;
}

/** The title of the sheet, and the actions of its menu. */
export function useTransactionDetails({
  transaction,
  displayTypeKey,
  disputeSubmitted,
  onDisputePress,
}: TransactionDetailsInput) {
  const [i18n] = useI18n(transactionDetailsStrings);
  const domesticUSWiresEnabled = useIsDomesticUSWiresEnabled();
  const { showInfoToast } = useShowToast();
  const { openURL } = useLinking();

  function displayTypeName() {
    const key = transaction
      ? getTransactionDisplayTypeTranslationKey({
          metadata: transaction.metadata,
          transactionLabelType: transaction.display.transactionLabelType,
          displayDirection: transaction.display.direction,
          amount: transaction.amount,
          domesticUSWiresEnabled,
        })
      : displayTypeKey && getTransactionDisplayTypeTranslationKeyFromDisplayTypeKey(displayTypeKey);
    if (!key) return '';
    // The bank and links may name a kind that has no translation.
    return (i18n as I18n).translate(i18n.translationKeyExists(key) ? key : 'transaction');
  }

  function menuActions(): MenuAction[] {
    const metadata = transaction?.metadata;
    const card = metadata?.__typename === 'CardTransactionMetadata' ? metadata : undefined;
    const isWire = domesticUSWiresEnabled && isDomesticUSWireTransfer(metadata);
    const actions: MenuAction[] = [];
    if (card || isWire)
      actions.push({
        id: 'contact-support',
        icon: 'arrow-up-right',
        label: i18n.translate('contactSupport'),
        trackingName: 'TransactionDetailsContactSupportButton',
        onPress: () => openURL(contactUrl),
      });
    if (card?.disputableStatus === DisputableStatus.Disputable && !disputeSubmitted)
      actions.push({
        id: 'dispute-transaction',
        icon: 'alert-circle',
        label: i18n.translate('disputeTransaction'),
        tone: 'critical',
        trackingName: 'TransactionDetailsDisputeTransactionButton',
        onPress: onDisputePress,
      });
    if (card?.disputableStatus === DisputableStatus.TransactionTooOld)
      actions.push({
        id: 'about-disputes',
        icon: 'info',
        label: i18n.translate('aboutDisputes'),
        trackingName: 'TransactionDetailsAboutDisputesButton',
        // Two sentences take longer to read than the usual word.
        onPress: () => showInfoToast(i18n.translate('transactionTooOld'), { hideDelay: 8000 }),
      });
    return actions;
  }

  return { displayTypeName: displayTypeName(), menuActions: menuActions() };
}
