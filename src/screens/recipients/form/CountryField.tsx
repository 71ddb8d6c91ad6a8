import { useI18n } from '@ledgora/i18n';
import { recipientFormStrings } from '../strings';
import { RecipientSelectField } from './RecipientSelectField';

/** Money goes to banks in the United States only. */
export function CountryField() {
  const [i18n] = useI18n(recipientFormStrings);
  return (
    <RecipientSelectField
      label={i18n.translate('country')}
      options={[{ value: 'US', label: i18n.translate('unitedStates') }]}
      selectedValue="US"
      disabled
    />
  );
}
