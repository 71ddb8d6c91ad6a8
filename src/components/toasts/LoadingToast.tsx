import { Box, Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { Spinner } from '#components/icons';

export const LoadingToast = ({ message }: { message: string }) => (
  <Box
    flexDirection="row"
    alignSelf="center"
    alignItems="center"
    height={48}
    maxWidth="100%"
    gap="100"
    paddingHorizontal="400"
    paddingVertical="300"
    backgroundColor="surface-elevated-on-scrim"
    borderRadius="rounded-md"
    style={useValtrioTheme().effectStyles['shadow-large']}
  >
    <Spinner color="content-secondary" accessibilityLabel={message} />
    <Text variant="bodySmall+" color="content-secondary" numberOfLines={1} flexShrink={1}>
      {message}
    </Text>
  </Box>
);
