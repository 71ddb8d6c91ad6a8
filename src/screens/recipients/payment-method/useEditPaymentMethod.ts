import { useI18n } from '@ledgora/i18n';
import { announce } from '@ledgora/platform';
import { useUpdateTransferDeliveryMethodMutation } from '#api/banking/recipients';
import { useShowToast } from '#components/toasts';
import { useFormGuard } from '#components/unsaved-changes';
import { type RouteParams, useResultNavigation } from '#core/navigation';
import { TransferDeliveryMethodKind } from '#core/schema';
import { askBank, retryOnce, useSubmission } from '#core/submission';
import { use2FA } from '#identity';
import type { RecipientFormData } from '../form/recipientForm';
import type { RecipientFormFieldsProps } from '../form/recipientFormProps';
import { useRecipientFormCopy } from '../form/useRecipientFormCopy';
import { useRecipientFormState } from '../form/useRecipientFormState';
import { useTellFailure } from '../form/useTellFailure';
import { recipientFormStrings } from '../strings';
import { useRefetchRecipients } from '../useRefetchRecipients';
import { useWireAvailability } from '../useWireAvailability';
import { getDeliveryMethodInput } from './deliveryMethodInput';

const comparedFields = [
  'accountNumber',
  'routingNumber',
  'deliveryMethod',
  'address1',
  'address2',
  'city',
  'province',
  'zip',
] as const;
const hasDeliveryMethodChanges = (formData: RecipientFormData, initial: RecipientFormData) =>
  comparedFields.some((field) => formData[field] !== initial[field]);

type Options = RouteParams['EditPaymentMethod'] & { initialFormData: RecipientFormData };

/** Edits a saved payment method. */
export function useEditPaymentMethod({ transferDeliveryMethodId, initialFormData }: Options) {
  const [i18n] = useI18n(recipientFormStrings);
  const { tfaEnabled, tfaSetupAlert } = use2FA();
  const { showErrorToast } = useShowToast();
  const { goBackWithResult } = useResultNavigation<'EditPaymentMethod'>();
  const { submit, isSubmitting } = useSubmission();
  const [updateMethod] = useUpdateTransferDeliveryMethodMutation();
  const refetchRecipients = useRefetchRecipients();
  const tellFailure = useTellFailure('useEditPaymentMethodSubmission');
  const wires = useWireAvailability();
  const form = useRecipientFormState({
    isSubmitting,
    copy: {
      ...useRecipientFormCopy(),
      recipientAddressRequiredError: i18n.translate('recipientAddressRequiredError'),
    },
    domesticWireDeliveryMethodEnabled: wires.domesticWireDeliveryMethodEnabled,
    initialFormData,
  });

  async function save(formData: RecipientFormData) {
    const input = { transferDeliveryMethodId, ...getDeliveryMethodInput(formData) };
    const answer = await retryOnce(() =>
      askBank(
        () => updateMethod({ variables: { input } }),
        ({ transferDeliveryMethod }) => transferDeliveryMethod,
      ),
    );
    if (answer.status !== 'cancelled') refetchRecipients();
    return answer;
  }

  const { trackOutcome, isUnanswered, allowLeaving } = useFormGuard({
    hasChanges: form.isDirty,
    isSubmitting,
    undo: {
      // Returns a boolean and not "done", so that the form can be submitted again if it stays open.
      run: async () =>
        !!(await submit(async () => (await save(initialFormData)).status === 'done')),
      tellFailure: () => tellFailure('Failed to restore a transfer delivery method'),
    },
  });

  function finish(id: string, kind: TransferDeliveryMethodKind, accountNumberLast4: string) {
    allowLeaving();
    goBackWithResult({ deliveryMethodId: id, deliveryMethodKind: kind, accountNumberLast4 });
  }

  async function send(formData: RecipientFormData) {
    const answer = trackOutcome(await save(formData));
    if (answer.status === 'cancelled') return;
    if (answer.status === 'done') {
      const { id, kind, accountNumberLast4 } = answer.made;
      announce(i18n.translate('saved'), { queue: true });
      finish(id, kind, accountNumberLast4 ?? formData.accountNumber.slice(-4));
      return 'done';
    }
    if (answer.userErrors.length > 0) form.applyUserErrors(answer.userErrors);
    else if (answer.error) tellFailure('Exception editing payment method', answer.error);
    else tellFailure('Update transfer delivery method result unavailable');
  }

  async function onSubmit() {
    if (isSubmitting) return;
    const checked = form.validateForSubmit();
    if (checked.status === 'invalid') return;
    const { formData } = checked;
    if (
      initialFormData.deliveryMethod === TransferDeliveryMethodKind.UsDomesticWire &&
      !wires.domesticWireDeliveryMethodEnabled
    )
      return showErrorToast(i18n.translate('unsupportedDomesticWireError'));
    if (!isUnanswered && !hasDeliveryMethodChanges(formData, initialFormData))
      return finish(
        transferDeliveryMethodId,
        formData.deliveryMethod,
        formData.accountNumber.slice(-4),
      );
    if (!tfaEnabled) return tfaSetupAlert();
    await submit(() => send(formData));
  }

  const fields: RecipientFormFieldsProps = {
    ...wires,
    inputs: form.inputs,
    formData: form.formData,
    errors: form.errors,
    loading: isSubmitting,
    onFieldChange: form.handleFieldChange,
    onFieldBlur: form.handleFieldBlur,
    onSubmit,
  };
  return { fields, canSubmit: form.canSubmit && (form.isDirty || isUnanswered) };
}
