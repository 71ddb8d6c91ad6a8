import { Box, Text } from '@ledgora/design-kit';
import type { ReactNode } from 'react';

/** A title above its content. The kit's `Section` is a part of a `HomeCard`. */
export const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <Box gap="200">
    <Text variant="titleMedium+" accessibilityRole="header" paddingHorizontal="400">
      {title}
    </Text>
    {children}
  </Box>
);
