import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { memo } from 'react';
import {
  BankAccountSelect,
  type ExternalAccount,
  type OwnAccount,
} from '#components/account-select';
import { TransferDirectionIcon } from '#components/transfer-direction-icon';
import type { AccountSelection, MoveMoneyAction, MoveMoneySelection } from '#components/transfers';
import { useResultNavigation } from '#core/navigation';
import { MoveMoneyRecipientSelect } from './MoveMoneyRecipientSelect';
import { type Payee, toRecipientDeliveryMethodSelection } from './payee';
import { moveMoneyStrings } from './strings';

type AccountTypes = readonly [AccountSelection['type'], ...AccountSelection['type'][]];

/** The accounts that either side can have; a recipient has a sheet of its own. */
const accountTypes: Record<MoveMoneyAction, Record<'source' | 'destination', AccountTypes>> = {
  add: { source: ['externalAccount'], destination: ['ledgoraBankAccount'] },
  send: { source: ['ledgoraBankAccount'], destination: ['ledgoraBankAccount'] },
  transfer: {
    source: ['ledgoraBankAccount'],
    destination: ['ledgoraBankAccount', 'externalAccount'],
  },
};

const accountIn = (selection: MoveMoneySelection | undefined) =>
  selection?.type === 'recipientDeliveryMethod' ? undefined : selection;

interface MoveMoneySelectSectionProps {
  action: MoveMoneyAction;
  bankAccounts: readonly OwnAccount[];
  externalAccounts: readonly ExternalAccount[];
  payee?: Payee;
  selectedSourceSelection?: AccountSelection;
  selectedDestinationSelection?: MoveMoneySelection;
  onSelectedSourceChange: (source: AccountSelection) => void;
  onSelectedDestinationChange: (destination: MoveMoneySelection) => void;
  /** The rows can't be pressed. */
  review?: boolean;
  showBalances?: boolean;
}

/**
 * The source and the destination of the transfer. Memoized, as typing an amount changes nothing
 * here.
 */
export const MoveMoneySelectSection = memo(function MoveMoneySelectSection({
  action,
  bankAccounts,
  externalAccounts,
  payee,
  selectedSourceSelection: source,
  selectedDestinationSelection: destination,
  onSelectedSourceChange,
  onSelectedDestinationChange,
  review = false,
  showBalances = true,
}: MoveMoneySelectSectionProps) {
  const [i18n] = useI18n(moveMoneyStrings);
  const { navigateWithResult } = useResultNavigation();

  async function selectAccount(
    type: 'source' | 'destination',
    current: AccountSelection | undefined,
    other: AccountSelection | undefined,
    onSelect: (account: AccountSelection) => void,
  ) {
    const types = accountTypes[action][type];
    const account = await navigateWithResult('AccountSelectSheet', {
      type,
      accountTypes: types,
      select: current ?? { type: types[0], accountId: '' },
      ...(other && types.includes(other.type) && { exclude: other }),
    });
    if (account) onSelect({ type: account.type, accountId: account.accountId });
  }

  async function selectRecipient() {
    const chosen = destination?.type === 'recipientDeliveryMethod' ? destination : undefined;
    const recipient = await navigateWithResult('SelectRecipientSheet', {
      selectedRecipientId: chosen?.recipientId,
      selectedDeliveryMethodId: chosen?.deliveryMethodId,
    });
    if (recipient) onSelectedDestinationChange(toRecipientDeliveryMethodSelection(recipient));
  }

  const accounts = { bankAccounts, externalAccounts, review, showBalance: showBalances };
  return (
    <Box paddingHorizontal="400" gap="100">
      <BankAccountSelect
        {...accounts}
        selectedAccount={source}
        label={i18n.translate('MoveMoneyForm.selectAccount')}
        accessibilityLabelPrefix={i18n.translate('MoveMoneyForm.from')}
        onPress={() =>
          void selectAccount('source', source, accountIn(destination), onSelectedSourceChange)
        }
      />
      <TransferDirectionIcon variant="idle" />
      {action === 'send' ? (
        <MoveMoneyRecipientSelect
          payee={payee}
          review={review}
          onPress={() => void selectRecipient()}
        />
      ) : (
        <BankAccountSelect
          {...accounts}
          selectedAccount={accountIn(destination)}
          label={i18n.translate('MoveMoneyForm.selectDestination')}
          accessibilityLabelPrefix={i18n.translate('MoveMoneyForm.to')}
          onPress={() =>
            void selectAccount(
              'destination',
              accountIn(destination),
              source,
              onSelectedDestinationChange,
            )
          }
        />
      )}
    </Box>
  );
});
