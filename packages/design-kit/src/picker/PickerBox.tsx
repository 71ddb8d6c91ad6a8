import type { ColorKey } from '@ledgora/design-tokens';
import { StyleSheet } from 'react-native';
import { Box, type BoxProps } from '../box';
import { Text } from '../text';

interface PickerState {
  focused?: boolean;
  error?: string;
  disabled?: boolean;
}

export interface PickerBoxProps
  extends PickerState,
    Pick<
      BoxProps,
      | 'children'
      | 'flexDirection'
      | 'alignItems'
      | 'justifyContent'
      | 'minHeight'
      | 'paddingVertical'
    > {}

function getBorderColor({ focused, error, disabled }: PickerState): ColorKey {
  if (disabled) return 'border-disabled';
  if (error) return 'border-critical';
  return focused ? 'border-highlight' : 'input-border';
}

function getBorderWidth({ focused, error, disabled }: PickerState) {
  if (focused || error) return 2;
  return disabled ? 0 : 1;
}

/**
 * The frame of all pickers. It is drawn behind the content, so that a thicker border moves nothing.
 */
export function PickerBox({
  focused,
  error,
  disabled,
  children,
  flexDirection = 'row',
  alignItems = 'center',
  paddingVertical = '300',
  ...layout
}: PickerBoxProps) {
  const state = { focused, error, disabled };
  return (
    <Box
      flexDirection={flexDirection}
      alignItems={alignItems}
      paddingVertical={paddingVertical}
      paddingHorizontal="300"
      {...layout}
    >
      <Box
        pointerEvents="none"
        style={StyleSheet.absoluteFill}
        borderWidth={getBorderWidth(state)}
        borderColor={getBorderColor(state)}
        borderRadius="large"
        backgroundColor={disabled ? 'bg-fill-disabled' : 'bg-surface'}
      />
      {children}
    </Box>
  );
}

/**
 * The error or the helper text below a picker. An error without a text still replaces the helper
 * text.
 */
export function PickerSubsection({ error, helperText }: { error?: string; helperText?: string }) {
  if (!error && !helperText) return null;
  return (
    <Text
      variant="body-xs"
      color={error ? 'text-critical' : 'text-secondary'}
      marginTop="100"
      marginHorizontal="300"
    >
      {error ?? helperText}
    </Text>
  );
}
