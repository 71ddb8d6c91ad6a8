import { Box, Text } from '@ledgora/design-kit';
import type { ReactNode } from 'react';

export const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <Box gap="200">
    <Text variant="titleMedium+" accessibilityRole="header" paddingHorizontal="400">
      {title}
    </Text>
    {children}
  </Box>
);
