import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import type { RecipientsScreenQuery } from '#api';
import { useRecipientsScreenQuery } from '#api/banking/recipients';
import { Avatar } from '#components/avatar';
import { Banner } from '#components/banner';
import { Card } from '#components/card';
import { EntityItem } from '#components/entity-item';
import { IconButton } from '#components/icons';
import { ListProvider } from '#components/list';
import { PageScreen } from '#components/screen';
import { DataScroll, useScreenData } from '#components/screen-data';
import { SkeletonListAnimated } from '#components/skeleton';
import type { ScreenProps } from '#core/navigation';
import { NoRecipients } from '../NoRecipients';
import { RecipientChevron } from '../RecipientChevron';
import { RecipientTitle } from '../RecipientTitle';
import { recipientsStrings } from '../strings';
import { useDeleteRecipient } from './useDeleteRecipient';

/** Whom the business pays. */
export function RecipientsScreen({ navigation }: ScreenProps<'Recipients'>) {
  const [i18n] = useI18n(recipientsStrings);
  const business = useScreenData(
    useRecipientsScreenQuery({ fetchPolicy: 'cache-and-network' }),
    (answer) => answer.business,
  );
  const loaded = business.status === 'ready' ? business.data : undefined;
  const { hasFailed, isDeleting, deleteRecipient } = useDeleteRecipient(loaded);
  const addRecipient = () => navigation.navigate('AddRecipient');

  return (
    <PageScreen
      title={i18n.translate('title')}
      trackingName="RecipientsBackButton"
      backLabel={i18n.translate('back')}
      right={
        !!loaded?.transferRecipients.length && (
          <IconButton
            type="plus"
            emphasis="secondary"
            accessibilityLabel={i18n.translate('addRecipient')}
            trackingName="RecipientsAddButton"
            onPress={addRecipient}
          />
        )
      }
    >
      <DataScroll state={business} placeholder={<RecipientsLoading />}>
        {({ transferRecipients: recipients }) => (
          <Box flexGrow={1} padding="400" gap="400">
            {hasFailed && <Banner variant="critical">{i18n.translate('deleteError')}</Banner>}
            {recipients.length > 0 ? (
              <Card variant="fill">
                <Box paddingVertical="200">
                  <ListProvider>
                    {recipients.map((recipient) => (
                      <RecipientListItem
                        key={recipient.id}
                        recipient={recipient}
                        deleting={isDeleting}
                        onDelete={() => deleteRecipient(recipient.id)}
                        onPress={() =>
                          navigation.navigate('EditRecipient', { recipientId: recipient.id })
                        }
                      />
                    ))}
                  </ListProvider>
                </Box>
              </Card>
            ) : (
              <NoRecipients
                trackingName="RecipientsEmptyStateCreateButton"
                onCreateRecipientPress={addRecipient}
              />
            )}
          </Box>
        )}
      </DataScroll>
    </PageScreen>
  );
}

const RecipientsLoading = () => (
  <Box paddingHorizontal="400" paddingVertical="600">
    <SkeletonListAnimated />
  </Box>
);

interface RecipientListItemProps {
  recipient: NonNullable<RecipientsScreenQuery['business']>['transferRecipients'][number];
  /** While any of them is being deleted. */
  deleting: boolean;
  onDelete: () => Promise<void>;
  onPress: () => void;
}

function RecipientListItem({ recipient, deleting, onDelete, onPress }: RecipientListItemProps) {
  const [i18n] = useI18n(recipientsStrings);
  const { name, nickname } = recipient;
  return (
    <EntityItem
      accessibilityLabel={[name, nickname].filter(Boolean).join(', ')}
      disabled={deleting}
      trackingName="RecipientsRecipientRow"
      onPress={onPress}
    >
      <EntityItem.Leading>
        <Avatar size="large" shape="rectangle" name={name} entityType="person" />
      </EntityItem.Leading>
      <EntityItem.Content>
        <RecipientTitle name={name} nickname={nickname} />
      </EntityItem.Content>
      <EntityItem.Trailing>
        <RecipientChevron />
      </EntityItem.Trailing>
      <EntityItem.Actions>
        <IconButton
          type="trash"
          size="small"
          tone="critical"
          disabled={deleting}
          accessibilityLabel={i18n.translate('deleteRecipient', { name })}
          trackingName="RecipientsDeleteButton"
          onPress={onDelete}
        />
      </EntityItem.Actions>
    </EntityItem>
  );
}
