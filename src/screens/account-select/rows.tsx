import { useI18n } from '@ledgora/i18n';
import type { GetAccountSelectSheetQuery } from '#api';
import { AccountRow, useAccountFacts } from '#components/account-select';
import { formatAccountNumber, useExternalAccountName } from '#components/accounts';
import { Avatar } from '#components/avatar';
import { EntityItem } from '#components/entity-item';
import { accountSelectStrings } from './strings';

type Business = NonNullable<GetAccountSelectSheetQuery['business']>;

const trackingName = 'AccountSelectSheetAccountRow';

interface Choice {
  isSelected: boolean;
  onPress(): void;
}

export function OwnAccountRow({
  account,
  ...choice
}: Choice & { account: Business['bankAccounts'][number] }) {
  const factsOf = useAccountFacts();
  return <AccountRow {...choice} {...factsOf(account)} trackingName={trackingName} />;
}

export function ExternalAccountRow({
  account,
  ...choice
}: Choice & { account: Business['externalAccounts'][number] }) {
  const nameOf = useExternalAccountName();
  return (
    <AccountRow
      {...choice}
      trackingName={trackingName}
      name={nameOf(account)}
      number={formatAccountNumber(account.accountNumberLastDigits)}
    />
  );
}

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
