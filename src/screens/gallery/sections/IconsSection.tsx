import { Box, glyphNames, Icon, Text } from '@ledgora/design-kit';

export function IconsSection() {
  return (
    <Box flexDirection="row" flexWrap="wrap" gap="200">
      {glyphNames.map((name) => (
        <Box key={name} width={72} alignItems="center" gap="100">
          <Icon type={name} />
          <Text variant="bodyMicro+" color="text-secondary" textAlign="center" numberOfLines={2}>
            {name}
          </Text>
        </Box>
      ))}
    </Box>
  );
}
IconsSection.title = 'Icons';
