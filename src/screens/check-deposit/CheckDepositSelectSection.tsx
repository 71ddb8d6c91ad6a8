import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { AccountSelect, BankAccountSelect, type OwnAccount } from '#components/account-select';
import { TransferDirectionIcon } from '#components/transfer-direction-icon';
import type { AccountSelection } from '#components/transfers';
import { useResultNavigation } from '#core/navigation';
import { checkDepositSelectStrings } from './strings';

interface CheckDepositSelectSectionProps {
  bankAccounts: readonly OwnAccount[];
  description: string;
  isSubmitting: boolean;
  onEditNote: () => void;
  onSelectedDestinationChange: (destination: AccountSelection) => void;
  selectedDestinationSelection?: AccountSelection;
}

/** The check's description, and the account it goes to. */
export function CheckDepositSelectSection({
  bankAccounts,
  description,
  isSubmitting,
  onEditNote,
  onSelectedDestinationChange,
  selectedDestinationSelection: destination,
}: CheckDepositSelectSectionProps) {
  const [i18n] = useI18n(checkDepositSelectStrings);
  const { navigateWithResult } = useResultNavigation();
  const note = description || i18n.translate('MoveMoneyForm.addDescription');

  async function selectAccount() {
    if (isSubmitting) return;
    const account = await navigateWithResult('AccountSelectSheet', {
      type: 'destination',
      accountTypes: ['ledgoraBankAccount'],
      select: { type: 'ledgoraBankAccount', accountId: destination?.accountId ?? '' },
    });
    if (account?.type === 'ledgoraBankAccount')
      onSelectedDestinationChange({ type: account.type, accountId: account.accountId });
  }

  return (
    <Box gap="100" paddingTop="800">
      <AccountSelect
        avatar={{ icon: 'paper-check' }}
        title={note}
        label={note}
        accessoryIcon="edit"
        trackingName="CheckDepositFormEditNoteRow"
        onPress={onEditNote}
      />
      <TransferDirectionIcon variant="idle" />
      <BankAccountSelect
        bankAccounts={bankAccounts}
        selectedAccount={destination}
        label={i18n.translate('CheckDepositForm.selectDestination')}
        showBalance={false}
        accessibilityLabelPrefix={i18n.translate('MoveMoneyForm.to')}
        trackingName="CheckDepositFormBankAccountSelectRow"
        // Not returned: the field would show a spinner while the sheet is open.
        onPress={() => void selectAccount()}
      />
    </Box>
  );
}
