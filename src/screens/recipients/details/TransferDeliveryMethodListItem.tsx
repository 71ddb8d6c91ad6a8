import { useI18n } from '@ledgora/i18n';
import { Avatar } from '#components/avatar';
import { EntityItem } from '#components/entity-item';
import { IconButton } from '#components/icons';
import { useDeliveryMethodTitle } from '../deliveryMethods';
import { recipientsStrings } from '../strings';
import type { SavedRecipient } from './useSaveRecipient';

interface TransferDeliveryMethodListItemProps {
  deliveryMethod: SavedRecipient['deliveryMethods'][number];
  isEditing: boolean;
  disabled: boolean;
  onDeleteDeliveryMethod: (id: string) => void;
  onEditDeliveryMethod: (id: string) => void;
}

export function TransferDeliveryMethodListItem({
  deliveryMethod,
  isEditing,
  disabled,
  onDeleteDeliveryMethod,
  onEditDeliveryMethod,
}: TransferDeliveryMethodListItemProps) {
  const [i18n] = useI18n(recipientsStrings);
  const { id, kind } = deliveryMethod;
  const title = useDeliveryMethodTitle()(deliveryMethod);
  return (
    <EntityItem
      deletable={isEditing}
      disabled={disabled}
      trackingContext={{ trackingName: 'EditRecipientDeliveryMethodRow', componentValue: kind }}
      onPress={() => onEditDeliveryMethod(id)}
    >
      <EntityItem.Leading>
        <Avatar size="large" shape="rectangle" icon="bank" />
      </EntityItem.Leading>
      <EntityItem.Content>
        <EntityItem.Title title={title} numberOfLines={3} />
      </EntityItem.Content>
      {isEditing && (
        <EntityItem.Actions>
          <IconButton
            type="trash"
            size="small"
            emphasis="primary"
            tone="critical"
            accessibilityLabel={i18n.translate('deletePaymentMethod')}
            trackingContext={{
              trackingName: 'EditRecipientDeliveryMethodDeleteButton',
              componentValue: kind,
            }}
            onPress={() => onDeleteDeliveryMethod(id)}
          />
        </EntityItem.Actions>
      )}
    </EntityItem>
  );
}
