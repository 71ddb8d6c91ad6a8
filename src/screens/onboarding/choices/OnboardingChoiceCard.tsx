import { Box, Text, useTextScaleSettings } from '@ledgora/design-kit';
import type { ReactNode } from 'react';
import { Card, type CardProps } from '#components/card';

interface OnboardingChoiceCardProps extends Pick<CardProps, 'trackingContext' | 'disableTracking'> {
  title: string;
  description: string;
  leading?: ReactNode;
  onPress: () => void;
}

/** One of the possible answers to a step's question. */
export function OnboardingChoiceCard({
  title,
  description,
  leading,
  ...card
}: OnboardingChoiceCardProps) {
  const lines = useTextScaleSettings().isAccessibleFontScale ? undefined : 1;
  return (
    <Card
      {...card}
      variant="choice"
      borderRadius="rounded-md"
      padding="500"
      accessibilityLabel={`${title}, ${description}`}
    >
      <Box flexDirection="row" alignItems="center" gap="400">
        {leading}
        <Box flex={1}>
          <Text variant="body+" numberOfLines={lines}>
            {title}
          </Text>
          <Text variant="bodySmall" color="text-secondary" numberOfLines={lines}>
            {description}
          </Text>
        </Box>
      </Box>
    </Card>
  );
}
