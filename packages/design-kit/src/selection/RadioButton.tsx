import type { SpacingKey } from '@ledgora/design-tokens';
import type { ReactNode } from 'react';
import { Box } from '../box';
import { SafeAreaBox, sideEdges } from '../layout/safeArea';
import { Text } from '../text';
import { Touchable, type TouchableProps } from '../touchable';
import { RadioButtonIcon } from './RadioButtonIcon';

export interface RadioButtonProps
  extends Pick<
    TouchableProps,
    'accessibilityRole' | 'accessibilityState' | 'disabled' | 'throttlingDisabled'
  > {
  checked?: boolean;
  label?: string;
  /** Only shown below a label. */
  helpText?: string;
  /** Shown instead of the label. */
  children?: ReactNode;
  /** Always called with true: the user deselects an option by selecting another. */
  onChange: (checked: boolean) => void;
  paddingHorizontal?: SpacingKey;
}

/** A row with one of several choices. */
export function RadioButton({
  checked = false,
  disabled = false,
  label,
  helpText,
  children,
  onChange,
  throttlingDisabled = true,
  paddingHorizontal = '400',
  accessibilityRole = 'radio',
  accessibilityState = { selected: checked || undefined },
}: RadioButtonProps) {
  return (
    <Box backgroundColor="bg-surface">
      <Touchable
        highlight
        disabled={disabled}
        throttlingDisabled={throttlingDisabled}
        accessibilityRole={accessibilityRole}
        accessibilityState={accessibilityState}
        onPress={() => onChange(true)}
      >
        <SafeAreaBox edges={sideEdges}>
          <Box flexDirection="row" paddingHorizontal={paddingHorizontal} paddingVertical="300">
            <Box flexDirection="row" alignItems="center" marginEnd="300">
              <RadioButtonIcon checked={checked} disabled={!!disabled} />
            </Box>
            <Box flex={1}>
              {label ? (
                <Text variant="body-md" color={disabled ? 'text-disabled' : undefined}>
                  {label}
                </Text>
              ) : (
                children
              )}
              {label && helpText && (
                <Text variant="body-md" color="text-secondary">
                  {helpText}
                </Text>
              )}
            </Box>
          </Box>
        </SafeAreaBox>
      </Touchable>
    </Box>
  );
}
