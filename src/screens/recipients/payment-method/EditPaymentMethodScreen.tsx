import { useI18n } from '@ledgora/i18n';
import { useEffect, useEffectEvent, useState } from 'react';
import type { GetTransferDeliveryMethodQuery } from '#api';
import { useGetTransferDeliveryMethodQuery } from '#api/banking/recipients';
import { useScreenData } from '#components/screen-data';
import { useIdentityContext } from '#core/account';
import { isUserAuthCancelled } from '#core/errors';
import { type RouteParams, type ScreenProps, useOwnScreen } from '#core/navigation';
import { use2FA } from '#identity';
import { DEFAULT_RECIPIENT_FORM_DATA, type RecipientFormData } from '../form/recipientForm';
import { recipientFormStrings } from '../strings';
import { LoadingMethod } from './LoadingMethod';
import { PaymentMethodForm } from './PaymentMethodForm';
import { useEditPaymentMethod } from './useEditPaymentMethod';

type Params = RouteParams['EditPaymentMethod'];
const trackingName = 'EditPaymentMethodCloseButton';

/** Shows the full numbers of a payment method to users who have two-step authentication. */
export function EditPaymentMethodScreen({ route: { params } }: ScreenProps<'EditPaymentMethod'>) {
  const { tfaEnabled, tfaSetupAlert } = use2FA();
  const { close } = useOwnScreen();
  const { account } = useIdentityContext();
  // If two-step authentication is turned off elsewhere, the form stays with what was typed. Saving asks for it.
  const [isLoaded, setLoaded] = useState(false);
  const askForSetup = useEffectEvent(() => {
    if (!isLoaded) tfaSetupAlert(close);
  });
  // A user who skips the setup in the browser gets a new account without it, and is asked again.
  useEffect(() => {
    if (account && !account.userInfo.tfaEnabled) askForSetup();
  }, [account]);

  if (tfaEnabled || isLoaded) return <SavedPaymentMethod {...params} setLoaded={setLoaded} />;
  return (
    <LoadingMethod state={{ status: 'loading' }} trackingName={trackingName}>
      {() => null}
    </LoadingMethod>
  );
}

interface SavedPaymentMethodProps extends Params {
  setLoaded(isLoaded: boolean): void;
}

function SavedPaymentMethod({ setLoaded, ...params }: SavedPaymentMethodProps) {
  const { close } = useOwnScreen();
  // The full numbers are kept by this screen alone, and not in a cache.
  const query = useGetTransferDeliveryMethodQuery({ variables: params, fetchPolicy: 'no-cache' });
  const formData = useScreenData(query, (answer) => toFormData(answer, params));
  const isGivenUp = isUserAuthCancelled(query.error);
  useEffect(() => {
    if (isGivenUp) close();
  }, [isGivenUp, close]);
  const isLoaded = formData.status === 'ready';
  useEffect(() => setLoaded(isLoaded), [setLoaded, isLoaded]);

  return (
    <LoadingMethod state={formData} trackingName={trackingName}>
      {(formData) => <EditPaymentMethodContent {...params} initialFormData={formData} />}
    </LoadingMethod>
  );
}

function toFormData(
  { business }: GetTransferDeliveryMethodQuery,
  { transferDeliveryMethodId }: Params,
): RecipientFormData | undefined {
  const recipient = business?.transferRecipient;
  const method = recipient?.deliveryMethods.find(({ id }) => id === transferDeliveryMethodId);
  const credentials = business?.sensitiveDeliveryMethodCredentials;
  if (!recipient || !method || !credentials) return undefined;
  const { address } = method;
  return {
    ...DEFAULT_RECIPIENT_FORM_DATA,
    name: recipient.name,
    deliveryMethod: method.kind,
    routingNumber: credentials.routingNumber ?? '',
    accountNumber: credentials.accountNumber ?? '',
    address1: address?.address1 ?? '',
    address2: address?.address2 ?? '',
    city: address?.city ?? '',
    province: address?.province ?? '',
    zip: address?.zip ?? '',
  };
}

function EditPaymentMethodContent(props: Params & { initialFormData: RecipientFormData }) {
  const [i18n] = useI18n(recipientFormStrings);
  const { fields, canSubmit } = useEditPaymentMethod(props);
  return (
    <PaymentMethodForm
      {...fields}
      recipientName={props.initialFormData.name}
      canSubmit={canSubmit}
      submitLabel={i18n.translate('saveChanges')}
      trackingNamePrefix="EditPaymentMethod"
      submitTracking={{ trackingName: 'EditPaymentMethodSubmitButton' }}
    />
  );
}
