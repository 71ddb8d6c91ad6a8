import { useI18n } from '@ledgora/i18n';
import { AccountSelect } from '#components/account-select';
import { formatAccountNumber } from '#components/accounts';
import { TransferDeliveryMethodKind, TransferRecipientType } from '#core/schema';
import type { Payee } from './payee';
import { moveMoneyStrings } from './strings';

interface MoveMoneyRecipientSelectProps {
  payee?: Payee;
  onPress: () => unknown;
  review: boolean;
}

/** Selects a recipient and one of their payment methods. */
export function MoveMoneyRecipientSelect({
  payee,
  onPress,
  review,
}: MoveMoneyRecipientSelectProps) {
  const [i18n] = useI18n(moveMoneyStrings);
  const formattedAccountNumberLast4 = formatAccountNumber(payee?.lastDigits);
  const field = {
    label: i18n.translate('MoveMoneyForm.selectRecipient'),
    accessibilityLabelPrefix: i18n.translate('MoveMoneyForm.to'),
    trackingName: 'MoveMoneyFormRecipientSelectRow',
    disabled: review,
    onPress,
  };
  if (!payee || !formattedAccountNumberLast4) return <AccountSelect {...field} selected={false} />;

  const { recipient, kind } = payee;
  const name = recipient.nickname || recipient.name;
  const digits = { formattedAccountNumberLast4 };
  const descriptions: Record<TransferDeliveryMethodKind, string> = {
    [TransferDeliveryMethodKind.UsAch]: i18n.translate(
      'MoveMoneyForm.achTransferRecipientDescription',
      digits,
    ),
    [TransferDeliveryMethodKind.UsDomesticWire]: i18n.translate(
      'MoveMoneyForm.wireTransferRecipientDescription',
      digits,
    ),
    [TransferDeliveryMethodKind.InternationalWire]: formattedAccountNumberLast4,
  };
  return (
    <AccountSelect
      {...field}
      title={name}
      description={descriptions[kind] ?? formattedAccountNumberLast4}
      avatar={{
        name,
        entityType:
          recipient.recipientType === TransferRecipientType.Individual ? 'person' : 'store',
      }}
    />
  );
}
