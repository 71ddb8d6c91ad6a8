/*
 * Shows a number between a minus and a plus button and keeps its steps within limits. Stepper
 * holds no value itself: it reports the next one through onChange and shows it once it is rendered
 * with it. useStepper is the matching state, and its result can be spread straight into the
 * component.
 */
import { useI18n, useNormalizeNumber } from '@ledgora/i18n';
import { useState } from 'react';
import { Box } from '../box';
import { IconButton } from '../icon-button';
import { Text } from '../text';
import { stepperStrings } from './strings';

interface Steps {
  min?: number;
  max?: number;
  step?: number;
}

/** Holds the value of a `Stepper` and changes it in steps. */
export function useStepper({ initial = 0, ...steps }: Steps & { initial?: number } = {}) {
  const [value, setValue] = useState(initial);
  // Limits that are left out stay undefined here, and Stepper fills in 0, infinity and 1.
  return { ...steps, value, onChange: setValue };
}

export interface StepperProps extends Steps {
  value: number;
  onChange: (value: number) => void;
  disabled?: boolean;
}

/** A small number between two buttons that change it. */
export function Stepper({
  value,
  onChange,
  min = 0,
  max = Number.POSITIVE_INFINITY,
  step = 1,
  disabled = false,
}: StepperProps) {
  const [i18n] = useI18n(stepperStrings);
  const { formatNumber } = useNormalizeNumber();
  // A step that would pass a limit ends on it, and the button there is disabled. Later steps count
  // from the limit: with max 9 and step 4, 8 goes to 9 and then back to 5.
  return (
    <Box flexDirection="row" alignItems="center" gap="400">
      <IconButton
        type="minus"
        throttlingDisabled
        accessibilityLabel={i18n.translate('Stepper.decrease')}
        disabled={disabled || value <= min}
        onPress={() => onChange(Math.max(min, value - step))}
      />
      <Text
        variant="body-md/numeric"
        accessibilityLiveRegion="polite"
        color={disabled ? 'text-disabled' : undefined}
      >
        {formatNumber(value)}
      </Text>
      <IconButton
        type="plus"
        throttlingDisabled
        accessibilityLabel={i18n.translate('Stepper.increase')}
        disabled={disabled || value >= max}
        onPress={() => onChange(Math.min(max, value + step))}
      />
    </Box>
  );
}
