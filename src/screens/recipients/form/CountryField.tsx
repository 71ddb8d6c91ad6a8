import { useI18n } from '@ledgora/i18n';
import { recipientFormStrings } from '../strings';
import { RecipientSelectField } from './RecipientSelectField';

/** Always the United States: the app can't pay abroad. */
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
