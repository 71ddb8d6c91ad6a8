import { Box, Text } from '@ledgora/design-kit';
import { Button } from '#components/button';

interface EmptyStateWithActionProps {
  description: string;
  action: string;
  /** Names the button in reports. */
  trackingName: string;
  onActionPress: () => unknown;
}

/** Shown in place of an empty page, with a button that adds the first entry. */
export const EmptyStateWithAction = ({
  description,
  action,
  trackingName,
  onActionPress,
}: EmptyStateWithActionProps) => (
  <Box flexGrow={1} alignItems="center" justifyContent="center" padding="400" gap="400">
    <Text variant="body" color="text-secondary" textAlign="center">
      {description}
    </Text>
    <Button
      emphasis="tertiary"
      fullWidth={false}
      trackingName={trackingName}
      onPress={onActionPress}
    >
      {action}
    </Button>
  </Box>
);
