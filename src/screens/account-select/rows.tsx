import { Box, Text, useCurrency } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import type { GetAccountSelectSheetQuery } from '#api';
import { formatAccountNumber, useBankAccountDisplayName } from '#components/accounts';
import { Avatar } from '#components/avatar';
import { EntityItem } from '#components/entity-item';
import { Icon } from '#components/icons';
import { accountSelectStrings } from './strings';

type Business = NonNullable<GetAccountSelectSheetQuery['business']>;

interface Choice {
  isSelected: boolean;
  onPress(): void;
}

export function OwnAccountRow({
  account,
  ...choice
}: Choice & { account: Business['bankAccounts'][number] }) {
  const [i18n] = useI18n(accountSelectStrings);
  const displayName = useBankAccountDisplayName();
  const { formatCurrency } = useCurrency();
  const available = account.balance?.available;
  return (
    <AccountRow
      {...choice}
      name={displayName(account) || i18n.translate('unnamedAccount')}
      number={formatAccountNumber(account.accountNumberLastDigits)}
      balance={
        available &&
        formatCurrency({ value: available.amount, currency: available.currencyCode, form: 'short' })
      }
    />
  );
}

export function ExternalAccountRow({
  account,
  ...choice
}: Choice & { account: Business['externalAccounts'][number] }) {
  const [i18n] = useI18n(accountSelectStrings);
  return (
    <AccountRow
      {...choice}
      name={account.institutionName || i18n.translate('unnamedBank')}
      number={formatAccountNumber(account.accountNumberLastDigits)}
    />
  );
}

interface AccountRowProps extends Choice {
  name: string;
  number?: string;
  balance?: string | null;
}

const AccountRow = ({ name, number, balance, isSelected, onPress }: AccountRowProps) => (
  <EntityItem
    accessibilityLabel={[name, number, balance].filter(Boolean).join(', ')}
    accessibilityState={{ selected: isSelected }}
    trackingName="AccountSelectSheetAccountRow"
    onPress={onPress}
  >
    <EntityItem.Leading>
      <Avatar size="large" shape="rectangle" icon="bank" />
    </EntityItem.Leading>
    <EntityItem.Content>
      <EntityItem.Title title={name} />
      {number && <EntityItem.Description text={number} />}
    </EntityItem.Content>
    <EntityItem.Trailing>
      <Box flexDirection="row" alignItems="center" gap="200">
        {balance && <Text variant="body+">{balance}</Text>}
        {isSelected && <Icon type="check" />}
      </Box>
    </EntityItem.Trailing>
  </EntityItem>
);

export function ConnectRow({ onPress }: { onPress(): Promise<void> }) {
  const [i18n] = useI18n(accountSelectStrings);
  return (
    <EntityItem trackingName="AccountSelectSheetConnectRow" onPress={onPress}>
      <EntityItem.Leading>
        <Avatar size="large" shape="rectangle" icon="plus" />
      </EntityItem.Leading>
      <EntityItem.Content>
        <EntityItem.Title title={i18n.translate('connect')} />
      </EntityItem.Content>
    </EntityItem>
  );
}
