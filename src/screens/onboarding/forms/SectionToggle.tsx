import { Box, Text } from '@ledgora/design-kit';
import { Toggle, type ToggleProps } from '#components/toggle';

/** A switch at the end of a section's title. */
export const SectionToggle = ({
  label,
  ...toggle
}: Omit<ToggleProps, 'accessibilityLabel'> & { label: string }) => (
  <Box flexDirection="row" alignItems="center" gap="200" style={{ marginLeft: 'auto' }}>
    <Text variant="bodySmall" color="text-secondary">
      {label}
    </Text>
    <Toggle {...toggle} accessibilityLabel={label} />
  </Box>
);
