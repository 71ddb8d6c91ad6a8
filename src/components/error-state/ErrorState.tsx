import { Box, type GlyphName, Text } from '@ledgora/design-kit';
import { Button } from '#components/button';
import { Icon } from '#components/icons';

export interface ErrorStateProps {
  icon?: GlyphName;
  title: string;
  description?: string;
  action?: { label: string; onPress: () => void; trackingName?: string };
}

/** A whole screen that can't go on, and the way out of it. */
export const ErrorState = ({
  icon = 'alert-triangle',
  title,
  description,
  action,
}: ErrorStateProps) => (
  <Box flex={1} alignItems="center" justifyContent="center" padding="800" gap="600">
    <Icon type={icon} size="regular" color="icon-secondary" />
    <Box gap="200">
      <Text variant="titleLarge+" textAlign="center" accessibilityRole="header">
        {title}
      </Text>
      {description && (
        <Text variant="body" color="text-secondary" textAlign="center">
          {description}
        </Text>
      )}
    </Box>
    {action && (
      <Button
        emphasis="high"
        fullWidth={false}
        trackingName={action.trackingName}
        onPress={action.onPress}
      >
        {action.label}
      </Button>
    )}
  </Box>
);
