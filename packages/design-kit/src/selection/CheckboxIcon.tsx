import { useTheme } from '@ledgora/design-tokens';
import { fontScale, useDeviceValue } from '@ledgora/platform';
import { Box } from '../box';
import { Icon } from '../icons';

export interface CheckboxIconProps {
  /** "indeterminate" if only some of its options are selected. */
  checked?: boolean | 'indeterminate';
  disabled?: boolean;
}

const fill = (disabled: boolean) =>
  disabled ? 'checkbox-bg-surface-disabled' : 'bg-fill-brand-selected';

export function CheckboxIcon({ checked = false, disabled = false }: CheckboxIconProps) {
  const { borderWidth, dimensions } = useTheme();
  const scale = useDeviceValue(fontScale);
  if (checked)
    return (
      <Box borderRadius="regular" backgroundColor={fill(disabled)}>
        <Icon
          type={checked === 'indeterminate' ? 'minus' : 'check'}
          color="text-brand-on-bg-fill"
        />
      </Box>
    );

  const side = Math.round(dimensions.iconMedium * scale) - 2 * borderWidth.normal;
  return (
    <Box
      borderWidth="normal"
      borderRadius="regular"
      borderColor={disabled ? 'checkbox-bg-surface-disabled' : 'input-border'}
      backgroundColor="input-bg-surface"
    >
      <Box width={side} height={side} />
    </Box>
  );
}
