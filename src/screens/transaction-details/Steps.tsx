import { Box, Text } from '@ledgora/design-kit';
import { StepIndicator, type StepState } from './StepIndicator';

interface Step {
  state: StepState;
  label: string;
  /** When it was reached, if it has been. */
  date?: string;
}

/** How far something has come, from left to right. */
export const Steps = ({ steps }: { steps: readonly Step[] }) => (
  <Box flexDirection="row" gap="600">
    {steps.map(({ state, label, date }) => (
      <Box key={label} flex={1} gap="100">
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
