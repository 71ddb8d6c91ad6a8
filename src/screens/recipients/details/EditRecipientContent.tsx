import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Avatar } from '#components/avatar';
import { Banner } from '#components/banner';
import { Card } from '#components/card';
import { EntityItem } from '#components/entity-item';
import { FormScroll } from '#components/form-scroll';
import { ListProvider } from '#components/list';
import { useScreenHeaderHeight } from '#components/screen';
import { SkeletonBone } from '#components/skeleton';
import { useIsDomesticUSWiresEnabled } from '#core/flags';
import { RecipientTypeSelector } from '../form/RecipientTypeSelector';
import { recipientsStrings } from '../strings';
import { EditRecipientDetailForm } from './EditRecipientDetailForm';
import { TransferDeliveryMethodListItem } from './TransferDeliveryMethodListItem';
import type { useEditRecipient } from './useEditRecipient';

interface EditRecipientContentProps {
  flow: ReturnType<typeof useEditRecipient>;
  onAddPaymentMethod: () => void;
  onEditDeliveryMethodPress: (id: string) => void;
}

export function EditRecipientContent({
  flow,
  onAddPaymentMethod,
  onEditDeliveryMethodPress,
}: EditRecipientContentProps) {
  const [i18n] = useI18n(recipientsStrings);
  const { isEditing, isSubmitting, formData, bannerError, visibleDeliveryMethods } = flow;
  const canEdit = isEditing && !isSubmitting;

  return (
    <FormScroll message={bannerError}>
      {bannerError && <Banner variant="critical">{bannerError}</Banner>}
      <Card variant="fill">
        <RecipientTypeSelector
          selectedValue={formData.recipientType}
          disabled={!canEdit}
          trackingName="EditRecipientTypeSelector"
          onChange={(type) => flow.handleFieldChange('recipientType', type)}
        />
      </Card>
      <EditRecipientDetailForm flow={flow} disabled={!canEdit} />
      {visibleDeliveryMethods.length > 0 && (
        <Card variant="fill">
          <Box paddingVertical="200">
            <ListProvider>
              {visibleDeliveryMethods.map((method) => (
                <TransferDeliveryMethodListItem
                  key={method.id}
                  deliveryMethod={method}
                  isEditing={canEdit}
                  disabled={isSubmitting}
                  onDeleteDeliveryMethod={flow.onDeleteDeliveryMethod}
                  onEditDeliveryMethod={onEditDeliveryMethodPress}
                />
              ))}
            </ListProvider>
          </Box>
        </Card>
      )}
      {useIsDomesticUSWiresEnabled() && (
        <Card>
          <EntityItem
            hideDivider
            disabled={isEditing}
            trackingName="EditRecipientAddPaymentMethodRow"
            onPress={onAddPaymentMethod}
          >
            <EntityItem.Leading>
              <Avatar size="large" shape="rectangle" variant="highlightSubtle" icon="plus" />
            </EntityItem.Leading>
            <EntityItem.Content>
              <EntityItem.Title title={i18n.translate('addPaymentMethod')} numberOfLines={2} />
            </EntityItem.Content>
          </EntityItem>
        </Card>
      )}
    </FormScroll>
  );
}

export function EditRecipientLoading() {
  const paddingTop = useScreenHeaderHeight();
  return (
    <Box testID="edit-recipient-skeleton" style={{ paddingTop }}>
      <Box padding="400" gap="600">
        <SkeletonBone height={44} borderRadius="full" />
        <Box gap="400">
          <SkeletonBone height={64} borderRadius="rounded-md" />
          <SkeletonBone height={64} borderRadius="rounded-md" />
        </Box>
        <SkeletonBone height={64} borderRadius="rounded-md" />
      </Box>
    </Box>
  );
}
