import { useI18n } from '@ledgora/i18n';
import { SegmentedButton, type SegmentedButtonProps } from '#components/segmented-button';
import { TransferRecipientType } from '#core/schema';
import { recipientFormStrings } from '../strings';

export function RecipientTypeSelector(
  props: Omit<SegmentedButtonProps<TransferRecipientType>, 'options'>,
) {
  const [i18n] = useI18n(recipientFormStrings);
  return (
    <SegmentedButton
      {...props}
      options={[
        { value: TransferRecipientType.Individual, label: i18n.translate('individual') },
        { value: TransferRecipientType.Business, label: i18n.translate('business') },
      ]}
    />
  );
}
