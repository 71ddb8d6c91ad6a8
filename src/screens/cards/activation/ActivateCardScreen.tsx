import { useI18n } from '@ledgora/i18n';
import { useState } from 'react';
import { type ScreenProps, useResultNavigation } from '#core/navigation';
import { PinStepsScreen } from '../pin/PinStepsScreen';
import { useNewPin } from '../pin/useNewPin';
import { activateCardScreenStrings } from './strings';
import { useActivateCard } from './useActivateCard';
import { useVerifyLast4 } from './useVerifyLast4';

const STEP_INDEX = { last4: 0, set: 1, confirm: 2 };

/** Activates a card that has arrived: the user types its last digits and chooses a PIN. */
export function ActivateCardScreen({ route: { params } }: ScreenProps<'ActivateCard'>) {
  const { cardId, refetchOnSuccess } = params;
  const [i18n] = useI18n(activateCardScreenStrings);
  const { replaceWithResult } = useResultNavigation<'ActivateCard'>();
  const [last4, setLast4] = useState('');
  const [isVerified, setVerified] = useState(false);
  const verification = useVerifyLast4({ cardId });
  const activation = useActivateCard({ cardId, last4, refetchOnSuccess });
  const newPin = useNewPin(activation);

  const step = isVerified ? newPin.step : 'last4';
  const loading = verification.loading || activation.loading;
  const disabled = loading || activation.mismatch;

  async function goOn() {
    if (step === 'last4') setVerified(await verification.verifyLast4(last4));
    else if (step === 'set') newPin.goOn();
    else if (await activation.activateCard(newPin.pin, newPin.confirmPin))
      replaceWithResult('Card', { cardId }, { action: 'activated' });
  }

  return (
    <PinStepsScreen
      trackingName="ActivateCard"
      i18n={i18n}
      index={STEP_INDEX[step]}
      steps={[
        {
          heading: i18n.translate('last4HeaderTitle'),
          title: i18n.translate('last4Title'),
          digits: last4,
          onChange(digits) {
            setLast4(digits);
            verification.clearError();
          },
          errorMessage: verification.errorMessage,
          disabled,
        },
        ...newPin.steps(i18n, disabled),
      ]}
      disabled={disabled}
      loading={loading}
      loadingText={i18n.translate(step === 'last4' ? 'verifyingButton' : 'processingButton')}
      onBack={step === 'confirm' ? newPin.startAgain : undefined}
      onContinue={goOn}
    />
  );
}
