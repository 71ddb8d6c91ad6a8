import { useI18n } from '@ledgora/i18n';
import type { GetAccountSelectSheetQuery } from '#api';
import { AccountRow, useAccountFacts } from '#components/account-select';
import { Avatar } from '#components/avatar';
import { EntityItem } from '#components/entity-item';
import { accountSelectStrings } from './strings';

type Business = NonNullable<GetAccountSelectSheetQuery['business']>;

interface ChoiceRowProps {
  account: Business['bankAccounts'][number] | Business['externalAccounts'][number];
  isSelected: boolean;
  onPress(): void;
}

export function ChoiceRow({ account, ...choice }: ChoiceRowProps) {
  const factsOf = useAccountFacts();
  return (
    <AccountRow {...choice} {...factsOf(account)} trackingName="AccountSelectSheetAccountRow" />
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
