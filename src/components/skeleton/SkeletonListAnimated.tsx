import { Box } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { Pulse } from './Pulse';
import { SkeletonBone } from './SkeletonBone';

const ROW_DELAY_MS = 200;

/**
 * Placeholders for rows of transactions or recipients. Each pulses a little after the one above.
 */
export function SkeletonListAnimated({ count = 4, testID = 'skeleton-list-animated' }) {
  const { dimensions, spacing } = useValtrioTheme();
  const avatar = dimensions.avatarLarge;
  return (
    <Box testID={testID}>
      {Array.from({ length: count }, (_, row) => (
        <Box key={row} paddingHorizontal="200">
          <Pulse delay={row * ROW_DELAY_MS}>
            <Box flexDirection="row" alignItems="center" gap="400" padding="200">
              <SkeletonBone width={avatar} height={avatar} />
              <Box flex={1} gap="150">
                <SkeletonBone width="60%" height={16} />
                <SkeletonBone width="35%" height={12} />
              </Box>
            </Box>
          </Pulse>
          {row < count - 1 && (
            <Box
              height={1}
              backgroundColor="border-subtle"
              marginRight="200"
              style={{ marginLeft: avatar + spacing['400'] + spacing['200'] }}
            />
          )}
        </Box>
      ))}
    </Box>
  );
}
