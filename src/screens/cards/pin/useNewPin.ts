import { useEffect, useEffectEvent, useState } from 'react';

/** How long people can read that their two PINs differ. */
const MISMATCH_RESET_DELAY_MS = 2000;

/** A PIN is chosen, and typed once more. When the two differ, it begins again. */
export function useNewPin({ mismatch, clearMismatch }: Mismatch) {
  const [step, setStep] = useState<'set' | 'confirm'>('set');
  const [setPinValue, onSetPinChange] = useState('');
  const [confirmPinValue, onConfirmPinChange] = useState('');

  function startAgain() {
    clearMismatch();
    onSetPinChange('');
    onConfirmPinChange('');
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
    setPinValue,
    onSetPinChange,
    confirmPinValue,
    onConfirmPinChange,
    goOn: () => setStep('confirm'),
    startAgain,
  };
}

interface Mismatch {
  mismatch: boolean;
  clearMismatch(): void;
}
