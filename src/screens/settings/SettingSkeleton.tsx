import { Box } from '@ledgora/design-kit';
import { Pulse, SkeletonBone } from '#components/skeleton';

/** A placeholder for a card with a line of text below it. */
export const SettingSkeleton = ({ lineWidth }: { lineWidth: number }) => (
  <Pulse>
    <Box gap="200">
      <SkeletonBone width="100%" height={56} borderRadius="extraExtraLarge" />
      <Box paddingHorizontal="400">
        <SkeletonBone width={lineWidth} height={14} />
      </Box>
    </Box>
  </Pulse>
);
