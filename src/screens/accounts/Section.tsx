import { Box, Text } from '@ledgora/design-kit';
import type { ReactNode } from 'react';

export const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <Box paddingHorizontal="400" gap="300">
    <Text variant="titleMedium+" accessibilityRole="header">
      {title}
    </Text>
    {children}
  </Box>
);
