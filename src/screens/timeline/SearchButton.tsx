import { ReanimatedBox } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { FadeIn, FadeOut } from 'react-native-reanimated';
import { IconButton } from '#components/icons';
import { SkeletonBone, SkeletonCrossfade } from '#components/skeleton';

interface SearchButtonProps {
  label: string;
  loading: boolean;
  onPress: () => void;
}

export const SearchButton = ({ label, loading, onPress }: SearchButtonProps) => (
  <ReanimatedBox entering={FadeIn} exiting={FadeOut}>
    <SkeletonCrossfade mode="inline" loading={loading} skeleton={<SearchButtonSkeleton />}>
      <IconButton
        type="search"
        emphasis="secondary"
        accessibilityLabel={label}
        trackingName="TimelineSearchButton"
        disabled={loading}
        onPress={onPress}
      />
    </SkeletonCrossfade>
  </ReanimatedBox>
);

function SearchButtonSkeleton() {
  const { dimensions, spacing } = useValtrioTheme();
  const size = dimensions.iconMedium + 2 * spacing['250'];
  return (
    <SkeletonBone
      testID="search-button-skeleton"
      width={size}
      height={size}
      borderRadius="rounded-full"
    />
  );
}
