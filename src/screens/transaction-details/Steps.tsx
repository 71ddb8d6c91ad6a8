import { Box, Text, useTextScaleSettings } from '@ledgora/design-kit';
import { StepIndicator, type StepState } from './StepIndicator';

interface Step {
  state: StepState;
  label: string;
  /** When the step was reached; absent before that. */
  date?: string;
}

/** Steps from left to right, or from top to bottom with large texts. */
export function Steps({ steps }: { steps: readonly Step[] }) {
  const direction = useTextScaleSettings().flexDirection();
  const isRow = direction === 'row';
  return (
    <Box flexDirection={direction} gap={isRow ? '600' : '400'}>
      {steps.map(({ state, label, date }) => (
        <Box key={label} flex={isRow ? 1 : undefined} gap="100">
          <StepIndicator state={state} />
          <Box
            accessible
            accessibilityRole="text"
            accessibilityLabel={date ? `${label}, ${date}` : label}
          >
            <Text
              variant="bodySmall+"
              color={state === 'pending' ? 'text-disabled' : 'content-primary'}
            >
              {label}
            </Text>
            {date && (
              <Text variant="bodySmall" color="text-secondary">
                {date}
              </Text>
            )}
          </Box>
        </Box>
      ))}
    </Box>
  );
}
