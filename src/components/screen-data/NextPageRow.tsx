import { Box, Text, useTextScaleSettings } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Button } from '#components/button';
import { Spinner } from '#components/icons';
import { screenDataStrings } from './strings';
import type { NextPage } from './useNextPage';

/** The last row of a list that has more pages: loading, or a retry after a failure. */
export function NextPageRow({ status, load }: NextPage) {
  const [i18n] = useI18n(screenDataStrings);
  const { flexDirection } = useTextScaleSettings();
  if (status === 'none') return null;
  return (
    <Box
      minHeight={76}
      flexDirection={flexDirection()}
      alignItems="center"
      justifyContent="center"
      gap="400"
      padding="400"
    >
      {status === 'failed' ? (
        <>
          {/* Only the failure is said: the next page loads while the user is still far above this row. */}
          <Box flexShrink={1} accessibilityLiveRegion="polite">
            <Text variant="body" color="text-secondary">
              {i18n.translate('nextPageFailed')}
            </Text>
          </Box>
          <Button
            emphasis="medium"
            size="small"
            fullWidth={false}
            trackingName="NextPageRetryButton"
            onPress={load}
          >
            {i18n.translate('nextPageRetry')}
          </Button>
        </>
      ) : (
        // An animation that is off the screen would still cost battery.
        status === 'loading' && <Spinner />
      )}
    </Box>
  );
}
