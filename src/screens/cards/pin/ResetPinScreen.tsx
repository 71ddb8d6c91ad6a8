import { useI18n } from '@ledgora/i18n';
import { type ScreenProps, useOwnScreen } from '#core/navigation';
import { PinStepsScreen } from './PinStepsScreen';
import { resetPinScreenStrings } from './strings';
import { useNewPin } from './useNewPin';
import { useResetPin } from './useResetPin';

const STEP_INDEX = { set: 0, confirm: 1 };

/** Changes the PIN of an active card. */
export function ResetPinScreen({ route: { params } }: ScreenProps<'ResetPin'>) {
  const [i18n] = useI18n(resetPinScreenStrings);
  const { close } = useOwnScreen();
  const { resetPin, loading, ...attempt } = useResetPin(params);
  const newPin = useNewPin(attempt);
  const disabled = loading || attempt.mismatch;

  async function goOn() {
    if (newPin.step === 'set') newPin.goOn();
    else if (await resetPin(newPin.pin, newPin.confirmPin)) close();
  }

  return (
    <PinStepsScreen
      trackingName="ResetPin"
      i18n={i18n}
      steps={newPin.steps(i18n, disabled)}
      index={STEP_INDEX[newPin.step]}
      disabled={disabled}
      loading={loading}
      loadingText={i18n.translate('processingButton')}
      onBack={newPin.step === 'confirm' ? newPin.startAgain : undefined}
      onContinue={goOn}
    />
  );
}
