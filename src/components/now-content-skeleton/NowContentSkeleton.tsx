import { Box } from '@ledgora/design-kit';
import { useScreenHeaderHeight } from '#components/screen';
import { SkeletonBone } from '#components/skeleton';

/** The placeholder of the balance and the first cards. */
export const NowContentSkeleton = () => (
  <Box style={{ paddingTop: useScreenHeaderHeight() }}>
    <Box alignItems="center" gap="200" paddingVertical="1400">
      <SkeletonBone width={244} height={52} />
      <SkeletonBone width={128} height={32} borderRadius="rounded-full" />
    </Box>
    <Box paddingHorizontal="400" gap="400">
      <SkeletonBone height={256} />
      <SkeletonBone height={128} />
      <SkeletonBone height={128} />
    </Box>
  </Box>
);
