import { Box, Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { useState } from 'react';
import { Button } from '#components/button';
import {
  useScreenFooterHeight,
  useScreenHeaderHeight,
  useSheetScreenHeaderHeight,
} from '#components/screen';
import { isNetworkError } from '#core/errors';
import { networkErrorStrings } from './strings';

interface NetworkErrorProps {
  error: unknown;
  /**
   * Retries; without it there is no button. The button shows a spinner until the promise settles.
   */
  onRefresh?: () => unknown;
  /** An automatic retry is running. */
  isRetrying?: boolean;
  /** By default it fills its parent, but not in a sheet: while that is half open, its centre is off the screen. */
  layout?: 'fill' | 'fitContent';
}

/** If a retry failed at once, the button would seem to do nothing. */
const SHORTEST_RETRY_MS = 400;
const pause = () => new Promise((resolve) => setTimeout(resolve, SHORTEST_RETRY_MS));

/** Shown in place of content that couldn't be loaded. */
export function NetworkError({ error, onRefresh, isRetrying = false, layout }: NetworkErrorProps) {
  const [i18n] = useI18n(networkErrorStrings);
  const [retries, setRetries] = useState(0);
  const { spacing } = useValtrioTheme();
  const paddingTop = useScreenHeaderHeight() + spacing['800'];
  const paddingBottom = useScreenFooterHeight() + spacing['800'];
  const isInSheet = useSheetScreenHeaderHeight() > 0;
  const fills = layout ? layout === 'fill' : !isInSheet;
  const set = isNetworkError(error) ? 'networkError' : 'genericError';

  return (
    <Box
      testID="network-error-container"
      flexGrow={fills ? 1 : undefined}
      alignItems="center"
      justifyContent="center"
      paddingHorizontal="800"
      gap="400"
      style={{ paddingTop, paddingBottom }}
    >
      <Box gap="200">
        <Text
          // A new text, so that screen readers also say that a retry has failed.
          key={retries}
          variant="body"
          fontWeight="500"
          textAlign="center"
          accessibilityLiveRegion="polite"
        >
          {i18n.translate(`${set}.title`)}
        </Text>
        <Text variant="body" color="text-secondary" textAlign="center">
          {i18n.translate(`${set}.description`)}
        </Text>
      </Box>
      {onRefresh && (
        <Button
          emphasis="medium"
          fullWidth={false}
          trackingName="NetworkErrorRetryButton"
          loading={isRetrying}
          onPress={() =>
            Promise.all([onRefresh(), pause()]).finally(() => setRetries((count) => count + 1))
          }
        >
          {i18n.translate(`${set}.retryButton`)}
        </Button>
      )}
    </Box>
  );
}
