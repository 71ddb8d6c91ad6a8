import { Box, Text } from '@ledgora/design-kit';
import { Image, type ImageSourcePropType } from 'react-native';

export interface EmptyStateProps {
  title: string;
  illustration?: ImageSourcePropType;
  testID?: string;
}

/**
 * A title in place of an empty list. The kit's `EmptyState` fills a whole screen and has buttons.
 */
export const EmptyState = ({ title, illustration, testID }: EmptyStateProps) => (
  <Box testID={testID} alignItems="center" gap="200">
    {illustration && (
      <Image source={illustration} style={{ width: 140, height: 140 }} resizeMode="contain" />
    )}
    <Text variant="body+" color="text-disabled" textAlign="center">
      {title}
    </Text>
  </Box>
);
