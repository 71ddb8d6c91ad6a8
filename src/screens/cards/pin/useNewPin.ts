import { useEffect, useEffectEvent, useState } from 'react';
import type { PinStep } from './PinStepsScreen';

/** How long the user can read that the two PINs differ. */
const MISMATCH_RESET_DELAY_MS = 2000;

interface Attempt {
  /** The two PINs that the user typed differ. */
  mismatch: boolean;
  clearMismatch(): void;
  errorMessage?: string;
}
type TextKey = 'setHeaderTitle' | 'setTitle' | 'confirmHeaderTitle' | 'confirmTitle';

/** The user types a new PIN twice. If the two differ, both steps start again. */
export function useNewPin({ mismatch, clearMismatch, errorMessage }: Attempt) {
  const [step, setStep] = useState<'set' | 'confirm'>('set');
  const [pin, setPin] = useState('');
  const [confirmPin, setConfirmPin] = useState('');

  function startAgain() {
    clearMismatch();
    setPin('');
    setConfirmPin('');
    setStep('set');
  }
  const startAgainByItself = useEffectEvent(startAgain);
  useEffect(() => {
    if (!mismatch) return;
    const timer = setTimeout(() => startAgainByItself(), MISMATCH_RESET_DELAY_MS);
    return () => clearTimeout(timer);
  }, [mismatch]);

  return {
    step,
    pin,
    confirmPin,
    goOn: () => setStep('confirm'),
    startAgain,
    steps: (i18n: { translate(key: TextKey): string }, disabled: boolean): PinStep[] => [
      {
        heading: i18n.translate('setHeaderTitle'),
        title: i18n.translate('setTitle'),
        digits: pin,
        onChange: setPin,
        maskable: true,
        disabled,
      },
      {
        heading: i18n.translate('confirmHeaderTitle'),
        title: i18n.translate('confirmTitle'),
        digits: confirmPin,
        onChange: setConfirmPin,
        maskable: true,
        errorMessage,
        disabled,
      },
    ],
  };
}
