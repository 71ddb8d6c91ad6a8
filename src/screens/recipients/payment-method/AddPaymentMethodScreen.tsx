import { useI18n } from '@ledgora/i18n';
import { useGetSelectRecipientSheetQuery } from '#api/banking/recipients';
import { useScreenData } from '#components/screen-data';
import { type ScreenProps, useResultNavigation } from '#core/navigation';
import { DEFAULT_RECIPIENT_FORM_DATA } from '../form/recipientForm';
import { useAddForm } from '../form/useAddForm';
import { addDeliveryMethod, type Recipient } from '../recipientsCache';
import { recipientFormStrings } from '../strings';
import { LoadingMethod } from './LoadingMethod';
import { PaymentMethodForm } from './PaymentMethodForm';
import { useCreateDeliveryMethod } from './useCreateDeliveryMethod';

/** Adds a payment method to a recipient. */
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
  const methods = useCreateDeliveryMethod(addDeliveryMethod);

  return useAddForm({
    initialFormData: {
      ...DEFAULT_RECIPIENT_FORM_DATA,
      recipientType: recipient.recipientType,
      name: recipient.name,
      nickname: recipient.nickname ?? '',
    },
    logged: { source: 'useAddPaymentMethodSubmission', thing: 'transfer delivery method' },
    save: async (formData) => ({
      answer: await methods.save(recipient, formData),
      operation: 'Create transfer delivery method',
    }),
    onSaved: goBackWithResult,
    takeBack: methods.takeBack,
  });
}
