import { Box, type ListHandle } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { type ReactNode, useEffect, useRef } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { RecipientsScreenQuery } from '#api';
import { useRecipientsScreenQuery } from '#api/banking/recipients';
import { Avatar } from '#components/avatar';
import { Banner } from '#components/banner';
import { EntityItem } from '#components/entity-item';
import { IconButton } from '#components/icons';
import { List } from '#components/list';
import { PageScreen, useScreenHeaderHeight } from '#components/screen';
import { DataStates, useScreenData } from '#components/screen-data';
import { SkeletonListAnimated } from '#components/skeleton';
import type { ScreenProps } from '#core/navigation';
import { NoRecipients } from '../NoRecipients';
import { RecipientChevron } from '../RecipientChevron';
import { RecipientTitle } from '../RecipientTitle';
import { recipientsStrings } from '../strings';
import { useDeleteRecipient } from './useDeleteRecipient';

/** The list of recipients. */
export function RecipientsScreen({ navigation }: ScreenProps<'Recipients'>) {
  const [i18n] = useI18n(recipientsStrings);
  const business = useScreenData(
    useRecipientsScreenQuery({ fetchPolicy: 'cache-and-network' }),
    (answer) => answer.business,
  );
  const loaded = business.status === 'ready' ? business.data : undefined;
  const { hasFailed, isDeleting, deleteAccount } = useDeleteRecipient(loaded);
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
      <DataStates state={business} placeholder={<RecipientsLoading />}>
        {({ transferRecipients }) => (
          <RecipientsList
            recipients={transferRecipients}
            hasFailed={hasFailed}
            isDeleting={isDeleting}
            onDelete={deleteAccount}
            onPress={(recipientId) => navigation.navigate('EditRecipient', { recipientId })}
            onAdd={addRecipient}
          />
        )}
      </DataStates>
    </PageScreen>
  );
}

function RecipientsLoading() {
  const paddingTop = useScreenHeaderHeight();
  return (
    <Box style={{ paddingTop }}>
      <Box paddingHorizontal="400" paddingVertical="600">
        <SkeletonListAnimated />
      </Box>
    </Box>
  );
}

type Recipient = NonNullable<RecipientsScreenQuery['business']>['transferRecipients'][number];

interface RecipientsListProps {
  recipients: readonly Recipient[];
  /** The last attempt to delete a recipient has failed. */
  hasFailed: boolean;
  isDeleting: boolean;
  onDelete: (recipientId: string) => Promise<void>;
  onPress: (recipientId: string) => void;
  onAdd: () => void;
}

function RecipientsList({
  recipients,
  hasFailed,
  isDeleting,
  onDelete,
  onPress,
  onAdd,
}: RecipientsListProps) {
  const [i18n] = useI18n(recipientsStrings);
  const { spacing } = useValtrioTheme();
  const headerHeight = useScreenHeaderHeight();
  const { bottom } = useSafeAreaInsets();
  const list = useRef<ListHandle>(null);
  // The error message is at the top, out of sight for a user who has scrolled down.
  useEffect(() => {
    if (hasFailed) list.current?.scrollToOffset(0);
  }, [hasFailed]);
  return (
    <List
      ref={list}
      data={recipients}
      // `onDelete` changes what a press does, for example once two-step authentication is set up.
      extraData={onDelete}
      estimatedItemSize={60}
      keyExtractor={({ id }) => id}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{
        flexGrow: 1,
        paddingTop: headerHeight + spacing['400'] - EDGE,
        paddingBottom: bottom + spacing['400'] - EDGE,
      }}
      ListHeaderComponent={
        hasFailed ? (
          <Box paddingHorizontal="400" paddingBottom="400">
            <Banner variant="critical">{i18n.translate('deleteError')}</Banner>
          </Box>
        ) : null
      }
      ListEmptyComponent={
        <NoRecipients
          trackingName="RecipientsEmptyStateCreateButton"
          onCreateRecipientPress={onAdd}
        />
      }
      renderItem={({ item: recipient, index }) => (
        <CardSlice isFirst={index === 0} isLast={index === recipients.length - 1}>
          {/* The key keeps a swiped row from offering to delete the next recipient. */}
          <RecipientListItem
            key={recipient.id}
            recipient={recipient}
            deleting={isDeleting}
            onDelete={() => onDelete(recipient.id)}
            onPress={() => onPress(recipient.id)}
          />
        </CardSlice>
      )}
    />
  );
}

/** The width of the card's border. Rows need room for it, since they are cut off at their edges. */
const EDGE = 1;

interface CardSliceProps {
  isFirst: boolean;
  isLast: boolean;
  children: ReactNode;
}

/**
 * The part of the card behind one row. A single card can't surround the list, which only renders
 * visible rows.
 */
function CardSlice({ isFirst, isLast, children }: CardSliceProps) {
  const { borderRadii, effectStyles, spacing } = useValtrioTheme();
  const radius = borderRadii['rounded-md'];
  return (
    <Box
      paddingHorizontal="400"
      style={{ paddingTop: isFirst ? EDGE : 0, paddingBottom: isLast ? EDGE : 0 }}
    >
      <Box
        position="absolute"
        top={0}
        bottom={0}
        left={spacing['400'] - EDGE}
        right={spacing['400'] - EDGE}
        overflow="hidden"
      >
        <Box
          position="absolute"
          top={isFirst ? EDGE : -radius}
          bottom={isLast ? EDGE : -radius}
          left={EDGE}
          right={EDGE}
          borderRadius="rounded-md"
          backgroundColor="surface-elevated-strong"
          style={effectStyles['borders-subtle']}
        />
      </Box>
      <Box
        overflow="hidden"
        paddingTop={isFirst ? '200' : undefined}
        paddingBottom={isLast ? '200' : undefined}
      >
        {children}
      </Box>
    </Box>
  );
}

interface RecipientListItemProps {
  recipient: Recipient;
  /** True while any recipient is being deleted. */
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
