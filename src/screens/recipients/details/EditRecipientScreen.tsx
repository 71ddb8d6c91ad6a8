import { useI18n } from '@ledgora/i18n';
import { useDebouncedPresses } from '@ledgora/platform';
import { useEditRecipientScreenQuery } from '#api/banking/recipients';
import { IconButton } from '#components/icons';
import { HeaderTitle, Screen, ScreenHeader, useStageName } from '#components/screen';
import { DataStates, useScreenData } from '#components/screen-data';
import type { ScreenProps } from '#core/navigation';
import { recipientsStrings } from '../strings';
import { EditRecipientContent, EditRecipientLoading } from './EditRecipientContent';
import { useEditRecipient } from './useEditRecipient';

/** Shows a recipient, and lets the user edit them. */
export function EditRecipientScreen({
  navigation,
  route: { params },
}: ScreenProps<'EditRecipient'>) {
  const [i18n] = useI18n(recipientsStrings);
  const state = useScreenData(
    useEditRecipientScreenQuery({ variables: params, fetchPolicy: 'cache-and-network' }),
    (answer) => answer.business?.transferRecipient,
  );
  const recipient = state.status === 'ready' ? state.data : undefined;
  const flow = useEditRecipient(recipient);
  const { isEditing, isSubmitting } = flow;
  // The second tap of a double tap on "Edit" would be "Done".
  useDebouncedPresses(isEditing);
  const title = i18n.translate(isEditing ? 'editRecipientTitle' : 'recipientDetailsTitle');
  useStageName(title);

  return (
    <Screen
      header={
        <ScreenHeader
          left={
            <IconButton
              type="chevron-left"
              emphasis="secondary"
              accessibilityLabel={i18n.translate('back')}
              trackingName="EditRecipientBackButton"
              disabled={isSubmitting}
              onPress={navigation.goBack}
            />
          }
          middle={<HeaderTitle>{title}</HeaderTitle>}
          right={
            isEditing ? (
              <IconButton
                key="done"
                type="checkmark"
                emphasis="primary"
                accessibilityLabel={i18n.translate('done')}
                trackingName="EditRecipientDoneButton"
                disabled={!flow.canSubmit}
                loading={isSubmitting}
                onPress={flow.handleSubmit}
              />
            ) : (
              <IconButton
                key="edit"
                type="edit"
                emphasis="secondary"
                accessibilityLabel={i18n.translate('edit')}
                trackingName="EditRecipientEditButton"
                disabled={!recipient}
                onPress={flow.startEditing}
              />
            )
          }
        />
      }
    >
      <DataStates state={state} placeholder={<EditRecipientLoading />}>
        {() => (
          <EditRecipientContent
            flow={flow}
            onAddPaymentMethod={() => navigation.navigate('AddPaymentMethod', params)}
            onEditDeliveryMethodPress={(transferDeliveryMethodId) =>
              navigation.navigate('EditPaymentMethod', { ...params, transferDeliveryMethodId })
            }
          />
        )}
      </DataStates>
    </Screen>
  );
}
