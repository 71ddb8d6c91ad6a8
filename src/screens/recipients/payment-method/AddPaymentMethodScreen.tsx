import { useI18n } from '@ledgora/i18n';
import { useGetSelectRecipientSheetQuery } from '#api/banking/recipients';
import { useScreenData } from '#components/screen-data';
import { type ScreenProps, useResultNavigation } from '#core/navigation';
import { DEFAULT_RECIPIENT_FORM_DATA } from '../form/recipientForm';
import { useAddForm } from '../form/useAddForm';
import { useTellFailure } from '../form/useTellFailure';
import { addDeliveryMethod, type Recipient } from '../recipientsCache';
import { recipientFormStrings } from '../strings';
import { LoadingMethod } from './LoadingMethod';
import { PaymentMethodForm } from './PaymentMethodForm';
import { toSelectionResult, useCreateDeliveryMethod } from './useCreateDeliveryMethod';

/** One more way to pay a recipient. */
export function AddPaymentMethodScreen({ route: { params } }: ScreenProps<'AddPaymentMethod'>) {
  const recipient = useScreenData(
    useGetSelectRecipientSheetQuery({ fetchPolicy: 'cache-first', errorPolicy: 'all' }),
    (answer) => answer.business?.transferRecipients.find(({ id }) => id === params.recipientId),
  );
  return (
    <LoadingMethod state={recipient} trackingName="AddPaymentMethodCloseButton">
      {(recipient) => <AddPaymentMethodContent recipient={recipient} />}
    </LoadingMethod>
  );
}

function AddPaymentMethodContent({ recipient }: { recipient: Recipient }) {
  const [i18n] = useI18n(recipientFormStrings);
  const { fields, canSubmit } = useAddPaymentMethod(recipient);
  return (
    <PaymentMethodForm
      {...fields}
      recipientName={recipient.name}
      canSubmit={canSubmit}
      submitLabel={i18n.translate('addMethod')}
      trackingNamePrefix="AddPaymentMethod"
      submitTracking={{
        trackingContext: {
          trackingName: 'AddPaymentMethodSubmitButton',
          componentValue: fields.formData.deliveryMethod,
        },
      }}
    />
  );
}

function useAddPaymentMethod(recipient: Recipient) {
  const { goBackWithResult } = useResultNavigation<'AddPaymentMethod'>();
  const tellFailure = useTellFailure('useAddPaymentMethodSubmission');
  const createDeliveryMethod = useCreateDeliveryMethod(addDeliveryMethod);

  return useAddForm({
    initialFormData: {
      ...DEFAULT_RECIPIENT_FORM_DATA,
      recipientType: recipient.recipientType,
      name: recipient.name,
      nickname: recipient.nickname ?? '',
    },
    async save(formData) {
      const method = await createDeliveryMethod(recipient.id, formData);
      if (method.userErrors?.length) return { userErrors: method.userErrors };
      if (!method.made) return tellFailure('Create transfer delivery method result unavailable');

      return { result: toSelectionResult(recipient, method.made, formData) };
    },
    onException: (error) => tellFailure('Exception adding transfer delivery method', error),
    onSaved: goBackWithResult,
  });
}
