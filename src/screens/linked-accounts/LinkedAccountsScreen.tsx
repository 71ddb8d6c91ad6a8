import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import type { LinkedAccountsScreenQuery } from '#api';
import { useLinkedAccountsScreenQuery } from '#api/banking/externalAccounts';
import { useAccountFacts } from '#components/account-select';
import { isLinkedAccount } from '#components/accounts';
import { Avatar } from '#components/avatar';
import { Banner } from '#components/banner';
import { Card } from '#components/card';
import { EmptyStateWithAction } from '#components/empty-state';
import { EntityItem } from '#components/entity-item';
import { IconButton } from '#components/icons';
import { ListProvider } from '#components/list';
import { PageScreen } from '#components/screen';
import { DataScroll, useScreenData } from '#components/screen-data';
import { SkeletonListAnimated } from '#components/skeleton';
import { useConnectAccount } from '#screens/account-select';
import { linkedAccountsStrings } from './strings';
import { useDeleteLinkedAccount } from './useDeleteLinkedAccount';

type LinkedAccount = NonNullable<LinkedAccountsScreenQuery['business']>['externalAccounts'][number];

/** Lists the linked accounts at other banks, to and from which money can be transferred. */
export function LinkedAccountsScreen() {
  const [i18n] = useI18n(linkedAccountsStrings);
  const state = useScreenData(
    useLinkedAccountsScreenQuery({ fetchPolicy: 'cache-and-network' }),
    // Null if the bank couldn't read them, which doesn't mean that there are none.
    ({ business }) => business?.externalAccounts && business,
  );
  const business = state.status === 'ready' ? state.data : undefined;
  const link = useConnectAccount(business);
  const { hasFailed, isDeleting, deleteAccount } = useDeleteLinkedAccount(business);
  const accounts = business?.externalAccounts.filter(isLinkedAccount) ?? [];

  return (
    <PageScreen
      title={i18n.translate('title')}
      trackingName="LinkedAccountsBackButton"
      backLabel={i18n.translate('back')}
      right={
        accounts.length > 0 && (
          <IconButton
            type="plus"
            emphasis="secondary"
            accessibilityLabel={i18n.translate('link')}
            trackingName="LinkedAccountsLinkButton"
            onPress={link}
          />
        )
      }
    >
      <DataScroll state={state} placeholder={<LinkedAccountsSkeleton />}>
        {() => (
          <Box flexGrow={1} padding="400" gap="400">
            {hasFailed && <Banner variant="critical">{i18n.translate('deleteError')}</Banner>}
            {accounts.length > 0 ? (
              <Card variant="fill">
                <Box paddingVertical="200">
                  <ListProvider>
                    {accounts.map((account) => (
                      <LinkedAccountRow
                        key={account.id}
                        account={account}
                        disabled={isDeleting}
                        onDelete={() => deleteAccount(account.id)}
                      />
                    ))}
                  </ListProvider>
                </Box>
              </Card>
            ) : (
              <EmptyStateWithAction
                description={i18n.translate('description')}
                action={i18n.translate('link')}
                trackingName="LinkedAccountsEmptyStateLinkButton"
                onActionPress={link}
              />
            )}
          </Box>
        )}
      </DataScroll>
    </PageScreen>
  );
}

const LinkedAccountsSkeleton = () => (
  <Box paddingHorizontal="400" paddingVertical="600">
    <SkeletonListAnimated />
  </Box>
);

interface LinkedAccountRowProps {
  account: LinkedAccount;
  /** True while any account is being deleted. */
  disabled: boolean;
  onDelete(): Promise<void>;
}

function LinkedAccountRow({ account, disabled, onDelete }: LinkedAccountRowProps) {
  const [i18n] = useI18n(linkedAccountsStrings);
  const { name, number } = useAccountFacts()(account);
  return (
    <EntityItem disabled={disabled}>
      <EntityItem.Leading>
        <Avatar size="large" shape="rectangle" icon="bank" />
      </EntityItem.Leading>
      <EntityItem.Content>
        <EntityItem.Title title={name} />
        {number && <EntityItem.Description text={number} />}
      </EntityItem.Content>
      <EntityItem.Actions>
        <IconButton
          type="trash"
          size="small"
          tone="critical"
          disabled={disabled}
          accessibilityLabel={i18n.translate('delete', {
            name: [name, number].filter(Boolean).join(' '),
          })}
          trackingName="LinkedAccountsDeleteButton"
          onPress={onDelete}
        />
      </EntityItem.Actions>
    </EntityItem>
  );
}
