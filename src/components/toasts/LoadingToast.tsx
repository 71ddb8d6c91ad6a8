import { Box, Text, useTextScaleSettings } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { Spinner } from '#components/icons';

interface LoadingToastProps {
  message: string;
  /** How far the message grows with the system's text size. */
  largestScale?: number;
}

export const LoadingToast = ({ message, largestScale }: LoadingToastProps) => (
  <Box
    flexDirection="row"
    alignSelf="center"
    alignItems="center"
    minHeight={48}
    maxWidth="100%"
    gap="100"
    paddingHorizontal="400"
    paddingVertical="300"
    backgroundColor="surface-elevated-on-scrim"
    borderRadius="rounded-md"
    style={useValtrioTheme().effectStyles['shadow-large']}
  >
    <Spinner color="content-secondary" accessibilityLabel={message} />
    <Text
      variant="bodySmall+"
      color="content-secondary"
      numberOfLines={useTextScaleSettings().isAccessibleFontScale ? 2 : 1}
      maxFontSizeMultiplier={largestScale}
      flexShrink={1}
    >
      {message}
    </Text>
  </Box>
);
