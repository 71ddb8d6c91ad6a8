import { Box } from '../box';
import { Divider } from '../layout/Divider';
import { SafeAreaBox, sideEdges } from '../layout/safeArea';
import { Text } from '../text';

export const ListSectionHeader = ({ title }: { title: string }) => (
  <Box width="100%">
    <SafeAreaBox edges={sideEdges}>
      <Box paddingHorizontal="400" paddingVertical="200">
        <Text variant="body-xs" accessibilityRole="header">
          {title}
        </Text>
      </Box>
    </SafeAreaBox>
    <Divider />
  </Box>
);
