import { useI18n } from '@ledgora/i18n';
import { recipientFormStrings } from '../strings';
import type { RecipientFormCopy } from './recipientForm';

/** The messages below the fields of a form for a new recipient or payment method. */
export function useRecipientFormCopy(): RecipientFormCopy {
  const [i18n] = useI18n(recipientFormStrings);
  return {
    nameRequiredError: i18n.translate('nameRequiredError'),
    routingNumberRequiredError: i18n.translate('routingNumberRequiredError'),
    routingNumberFormatError: i18n.translate('routingNumberFormatError'),
    accountNumberRequiredError: i18n.translate('accountNumberRequiredError'),
    accountNumberFormatError: i18n.translate('accountNumberFormatError'),
    recipientAddressRequiredError: i18n.translate('fieldRequiredError'),
    recipientAddressZipInvalidError: i18n.translate('recipientAddressZipInvalidError'),
  };
}
