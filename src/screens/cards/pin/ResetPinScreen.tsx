import { useI18n } from '@ledgora/i18n';
import { type ScreenProps, useOwnScreen } from '#core/navigation';
import { PinStepsScreen } from './PinStepsScreen';
import { resetPinScreenStrings } from './strings';
import { useNewPin } from './useNewPin';
import { useResetPin } from './useResetPin';

const STEP_INDEX = { set: 0, confirm: 1 };

/** A card that works already gets another PIN. */
export function ResetPinScreen({ route: { params } }: ScreenProps<'ResetPin'>) {
  const [i18n] = useI18n(resetPinScreenStrings);
  const { close } = useOwnScreen();
  const { resetPin, loading, mismatch, clearMismatch, errorMessage } = useResetPin(params);
  const newPin = useNewPin({ mismatch, clearMismatch });
  const disabled = loading || mismatch;

  async function goOn() {
    if (newPin.step === 'set') newPin.goOn();
    else if (await resetPin(newPin.setPinValue, newPin.confirmPinValue)) close();
  }

  return (
    <PinStepsScreen
      trackingName="ResetPin"
      index={STEP_INDEX[newPin.step]}
      steps={[
        {
          heading: i18n.translate('setHeaderTitle'),
          title: i18n.translate('setTitle'),
          digits: newPin.setPinValue,
          onChange: newPin.onSetPinChange,
          maskable: true,
          disabled,
        },
        {
          heading: i18n.translate('confirmHeaderTitle'),
          title: i18n.translate('confirmTitle'),
          digits: newPin.confirmPinValue,
          onChange: newPin.onConfirmPinChange,
          maskable: true,
          errorMessage,
          disabled,
        },
      ]}
      disabled={disabled}
      loading={loading}
      texts={{
        close: i18n.translate('close'),
        back: i18n.translate('back'),
        continue: i18n.translate('continueButton'),
        loading: i18n.translate('processingButton'),
      }}
      onBack={newPin.step === 'confirm' ? newPin.startAgain : undefined}
      onContinue={goOn}
    />
  );
}
