import { Box, Text, type TextProps } from '@ledgora/design-kit';
import { useTheme } from '@ledgora/design-tokens';

export function TextsSection() {
  const { textVariants } = useTheme();
  const variants = Object.entries(textVariants).filter(
    ([name, style]) => 'fontSize' in style && !name.includes('/'),
  );
  return (
    <Box gap="200">
      {variants.map(([name]) => (
        <Text key={name} variant={name as TextProps['variant']}>
          {`${name} $1,234.56`}
        </Text>
      ))}
    </Box>
  );
}
TextsSection.title = 'Texts';
