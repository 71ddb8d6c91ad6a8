import { Box, Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { Avatar } from '#components/avatar';
import { EntityItem } from '#components/entity-item';
import { Icon } from '#components/icons';
import { List } from '#components/list';
import { useSheetScreenHeaderHeight } from '#components/screen';
import { useBottomInset } from '#components/screen-state';
import {
  moveMoneyTimingStrings,
  type RecipientSelectionResult,
  resolveMoveMoneyTiming,
} from '#components/transfers';
import { TransferRecipientType } from '#core/schema';
import { useDeliveryMethodTitle } from '../deliveryMethods';
import { NoRecipients } from '../NoRecipients';
import { RecipientChevron } from '../RecipientChevron';
import { RecipientTitle } from '../RecipientTitle';
import { recipientsStrings } from '../strings';
import { useFeeText } from '../useFeeText';
import { useWireAvailability } from '../useWireAvailability';
import type { SheetRecipient } from './useSheetRecipients';

type Method = SheetRecipient['deliveryMethods'][number];

interface RecipientListProps {
  recipients: readonly SheetRecipient[];
  selectedId?: string;
  onRecipientPress: (recipient: SheetRecipient) => void;
  onCreateRecipientPress: () => Promise<void>;
}

export function RecipientList({
  recipients,
  selectedId,
  onRecipientPress,
  onCreateRecipientPress,
}: RecipientListProps) {
  const [i18n] = useI18n(recipientsStrings);
  const listProps = useListProps();
  return (
    <List
      {...listProps}
      data={recipients.length > 0 ? [...recipients, 'createRecipient' as const] : []}
      extraData={selectedId}
      keyExtractor={(row) => (typeof row === 'string' ? row : row.id)}
      getItemType={(row) => (typeof row === 'string' ? row : 'recipient')}
      ListEmptyComponent={
        <NoRecipients
          trackingName="SelectRecipientSheetCreateRecipientButton"
          onCreateRecipientPress={onCreateRecipientPress}
        />
      }
      renderItem={({ item: row }) =>
        row === 'createRecipient' ? (
          <AddRow
            title={i18n.translate('createRecipient')}
            trackingName="SelectRecipientSheetCreateRecipientRow"
            onPress={onCreateRecipientPress}
          />
        ) : (
          <EntityItem
            accessibilityLabel={[row.name, row.nickname].filter(Boolean).join(' - ')}
            accessibilityState={{ selected: row.id === selectedId }}
            trackingName="SelectRecipientSheetRecipientRow"
            onPress={() => onRecipientPress(row)}
          >
            <EntityItem.Leading>
              <Avatar
                size="large"
                shape="rectangle"
                icon={
                  row.recipientType === TransferRecipientType.Individual
                    ? 'profile-outlined'
                    : 'organization'
                }
              />
            </EntityItem.Leading>
            <EntityItem.Content>
              <RecipientTitle name={row.name} nickname={row.nickname} />
            </EntityItem.Content>
            <EntityItem.Trailing>
              <RecipientChevron />
            </EntityItem.Trailing>
          </EntityItem>
        )
      }
    />
  );
}

interface MethodListProps {
  recipient: SheetRecipient;
  selectedId?: string;
  onSelect: (result: RecipientSelectionResult) => void;
  onAddPaymentMethodPress: () => Promise<void>;
}

export function MethodList({
  recipient,
  selectedId,
  onSelect,
  onAddPaymentMethodPress,
}: MethodListProps) {
  const [i18n] = useI18n(recipientsStrings);
  const { domesticUSWireFlagEnabled } = useWireAvailability();
  const listProps = useListProps();
  const { id, name, nickname = null, recipientType, deliveryMethods } = recipient;
  return (
    <List
      {...listProps}
      data={
        domesticUSWireFlagEnabled ? [...deliveryMethods, 'addAccount' as const] : deliveryMethods
      }
      extraData={selectedId}
      keyExtractor={(row) => (typeof row === 'string' ? row : row.id)}
      getItemType={(row) => (typeof row === 'string' ? row : 'deliveryMethod')}
      renderItem={({ item: row }) =>
        row === 'addAccount' ? (
          <AddRow
            title={i18n.translate('addPaymentMethod')}
            trackingName="SelectRecipientSheetAddPaymentMethodRow"
            onPress={onAddPaymentMethodPress}
          />
        ) : (
          <MethodRow
            method={row}
            isSelected={row.id === selectedId}
            onPress={() =>
              onSelect({
                id,
                name,
                nickname,
                recipientType,
                deliveryMethodId: row.id,
                deliveryMethodKind: row.kind,
                accountNumberLast4: row.accountNumberLast4 ?? '',
              })
            }
          />
        )
      }
    />
  );
}

interface MethodRowProps {
  method: Method;
  isSelected: boolean;
  onPress: () => void;
}

function MethodRow({ method, isSelected, onPress }: MethodRowProps) {
  const [timing] = useI18n(moveMoneyTimingStrings);
  const title = useDeliveryMethodTitle()(method);
  const feeText = useFeeText();
  const fee = method.fee && feeText(method.fee);
  const { reviewTimingKey } = resolveMoveMoneyTiming({
    action: 'send',
    sendDeliveryMethodKind: method.kind,
  });
  const estimate = timing.translate(reviewTimingKey);
  return (
    <EntityItem
      accessibilityLabel={[title, estimate, fee].filter(Boolean).join(', ')}
      accessibilityState={{ selected: isSelected }}
      trackingContext={{
        trackingName: 'SelectRecipientSheetDeliveryMethodRow',
        componentValue: method.kind,
      }}
      onPress={onPress}
    >
      <EntityItem.Leading>
        <Avatar size="large" shape="rectangle" icon="bank" />
      </EntityItem.Leading>
      <EntityItem.Content>
        <EntityItem.Title title={title} numberOfLines={3} />
        <EntityItem.Description text={estimate} numberOfLines={3} />
      </EntityItem.Content>
      <EntityItem.Trailing>
        <Box flexDirection="row" alignItems="center" gap="200">
          <Text variant="body">{fee}</Text>
          {isSelected && <Icon type="checkmark" color="icon-brand" />}
        </Box>
      </EntityItem.Trailing>
    </EntityItem>
  );
}

interface AddRowProps {
  title: string;
  trackingName: string;
  onPress: () => Promise<void>;
}

const AddRow = ({ title, trackingName, onPress }: AddRowProps) => (
  <EntityItem hideDivider trackingName={trackingName} onPress={onPress}>
    <EntityItem.Leading>
      <Avatar size="large" shape="rectangle" icon="plus" />
    </EntityItem.Leading>
    <EntityItem.Content>
      <EntityItem.Title title={title} numberOfLines={2} />
    </EntityItem.Content>
  </EntityItem>
);

function useListProps() {
  const { spacing } = useValtrioTheme();
  const paddingTop = useSheetScreenHeaderHeight() + spacing['200'];
  const paddingBottom = useBottomInset();
  return {
    estimatedItemSize: 60,
    showsVerticalScrollIndicator: false,
    contentContainerStyle: { paddingTop, paddingBottom },
  };
}
