import { type ColorKey, useTheme } from '@ledgora/design-tokens';
import { Box } from '../box';
import { iconSizeToThemeKey } from '../icons';

export interface RadioButtonIconProps {
  checked?: boolean;
  disabled?: boolean;
  /** Replaces the colours of all states. */
  color?: ColorKey;
}

export function RadioButtonIcon({ checked, disabled, color }: RadioButtonIconProps) {
  const { dimensions } = useTheme();
  const { medium, normal } = dimensions.radioButtonIconStrokeWidth;
  const size = dimensions[iconSizeToThemeKey('medium')];
  const usual = checked ? 'bg-fill-brand-selected' : 'border';
  const ink = color ?? (disabled ? 'bg-surface-disabled' : usual);
  return (
    // The theme's own radii make circles of its usual icon size only.
    <Box
      width={size}
      height={size}
      borderRadius="full"
      borderWidth={checked ? medium : normal}
      borderColor={ink}
      alignItems="center"
      justifyContent="center"
    >
      {checked && (
        <Box width={size / 2} height={size / 2} borderRadius="full" backgroundColor={ink} />
      )}
    </Box>
  );
}
