import { Box, Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Image } from 'react-native';
import allCaughtUp from './all-caught-up.png';
import { emptyFeedStrings } from './strings';

/** Shown below the balance when the feed is empty. */
export function NowScreenEmptyState() {
  const [i18n] = useI18n(emptyFeedStrings);
  return (
    <Box flex={1} alignItems="center" justifyContent="center" gap="200" padding="400">
      <Image source={allCaughtUp} resizeMode="contain" style={{ height: 120, width: 160 }} />
      <Text variant="titleMedium+" color="content-primary" textAlign="center">
        {i18n.translate('NowScreenEmptyState.title')}
      </Text>
      <Text variant="body" color="content-secondary" textAlign="center">
        {i18n.translate('NowScreenEmptyState.description')}
      </Text>
    </Box>
  );
}
