import { Box, ReanimatedBox, Text, useTextScaleSettings } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { parseUrl, useDeviceValue, windowSize } from '@ledgora/platform';
import { WebView, type WebViewCommands } from '@ledgora/platform/web-view';
import { useEffect, useRef, useState } from 'react';
import { FadeIn, FadeOut } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '#components/button';
import { CoveringSpinner, IconButton } from '#components/icons';
import { ScreenHeader, useStageName } from '#components/screen';
import { useSideInsets } from '#components/screen-state';
import { useTimeLimit } from '#components/time-limit';
import { STRIPE_PAYMENTS_ORIGIN } from '#core/settings';
import { transactionReceiptStrings } from './strings';

/** The frame's height as a fraction of the window's. */
const FRAME_SHARE = 0.65;
/** The page counts as failed if nothing of it can be read by then. Other requests have as long. */
const TIMEOUT_MS = 60_000;
const VISIBLE = 'visible';

/**
 * With weak reception the receipt can be read long before its last picture has loaded. A server's error stays covered
 * until the app replaces it.
 */
const reportVisible = `
  new PerformanceObserver((paints) => {
    const [page] = performance.getEntriesByType('navigation');
    const isRefused = page?.responseStatus >= 400;
    if (!isRefused && paints.getEntriesByName('first-contentful-paint').length > 0)
      window.ReactNativeWebView.postMessage('${VISIBLE}');
  }).observe({ type: 'paint', buffered: true });
`;

/** The URL gives access to the receipt, so only its host may be logged. */
const report = (message: string, url: string, facts?: object) =>
  Observability.logger.error({
    tags: ['TransactionReceipt'],
    message,
    metadata: { host: parseUrl(url)?.host, ...facts },
  });

interface TransactionReceiptProps {
  url: string;
  onBack: () => void;
}

/** The receipt that banks have to provide by law, on a web page of the bank. */
export function TransactionReceipt({ url, onBack }: TransactionReceiptProps) {
  const [i18n] = useI18n(transactionReceiptStrings);
  const { durations } = useValtrioTheme();
  const height = Math.round(useDeviceValue(windowSize).height * FRAME_SHARE);
  const [hasFailed, setFailed] = useState(false);
  const isSecure = parseUrl(url)?.protocol === 'https:';
  useEffect(() => {
    if (!isSecure) report('Invalid receipt URL', url);
  }, [isSecure, url]);
  const title = i18n.translate('receiptTitle');
  useStageName(title);
  const { bottom: paddingBottom } = useSafeAreaInsets();
  const sideInsets = useSideInsets();

  function body() {
    if (!isSecure)
      return (
        <ReceiptErrorState
          height={height}
          title={i18n.translate('receiptUnavailable.title')}
          description={i18n.translate('receiptUnavailable.description')}
        />
      );
    if (hasFailed)
      return (
        <ReceiptErrorState
          height={height}
          title={i18n.translate('receiptLoadError.title')}
          description={i18n.translate('receiptLoadError.description')}
          retryLabel={i18n.translate('tryAgain')}
          onRetry={() => setFailed(false)}
        />
      );
    return <ReceiptPage url={url} height={height} onFailed={() => setFailed(true)} />;
  }

  return (
    <ReanimatedBox
      flex={1}
      backgroundColor="surface-elevated-on-scrim"
      style={{ paddingBottom, ...sideInsets }}
      entering={FadeIn.duration(durations.sm)}
      exiting={FadeOut.duration(durations.sm)}
    >
      <ScreenHeader
        sheet
        left={
          <IconButton
            type="chevron-left"
            emphasis="secondary"
            accessibilityLabel={i18n.translate('back')}
            trackingName="TransactionReceiptBackButton"
            onPress={onBack}
          />
        }
        middle={
          <Text variant="body+" accessibilityRole="header" numberOfLines={1}>
            {title}
          </Text>
        }
      />
      {body()}
    </ReanimatedBox>
  );
}

interface ReceiptPageProps {
  url: string;
  height: number;
  onFailed: () => void;
}

function ReceiptPage({ url, height, onFailed }: ReceiptPageProps) {
  const { href, origin } = new URL(url);
  const { fontScale } = useTextScaleSettings();
  const page = useRef<WebViewCommands>(null);
  const [isLoading, setLoading] = useState(true);

  function fail(message: string, facts: object) {
    report(message, url, facts);
    onFailed();
  }
  const failToLoad = (errorDescription: string) =>
    fail('WebView failed to load receipt', { errorDescription });
  useTimeLimit(isLoading, TIMEOUT_MS, () => failToLoad('The page took too long'));
  const fitTexts = () => page.current?.run(viewportFor(fontScale));
  return (
    <Box
      margin="400"
      marginBottom={undefined}
      borderRadius="rounded-md"
      overflow="hidden"
      // Less where the sheet is lower, so that the page's end can be reached.
      flexShrink={1}
      style={{ height }}
    >
      <WebView
        ref={page}
        source={{ url: href }}
        isolated
        allowedOrigins={[origin, STRIPE_PAYMENTS_ORIGIN]}
        pageScript={reportVisible}
        onMessage={({ text }) => {
          if (text !== VISIBLE) return;
          setLoading(false);
          fitTexts();
        }}
        onLoadStart={() => setLoading(true)}
        onLoadEnd={({ url: loaded, status }) => {
          setLoading(false);
          const isReceipt = loaded === url || loaded === href;
          if (isReceipt && status >= 400)
            fail('Receipt returned HTTP error', { statusCode: status });
          else fitTexts();
        }}
        onLoadFailed={({ reason }) => failToLoad(reason)}
      />
      {isLoading && <CoveringSpinner />}
    </Box>
  );
}

/** The system enlarges the page's texts; the whole page then has to shrink to fit. */
const viewportFor = (fontScale: number) => `
  const viewport = document.createElement('meta');
  viewport.name = 'viewport';
  viewport.content = 'width=device-width, initial-scale=${1 / fontScale}';
  document.head.appendChild(viewport);
`;

interface ReceiptErrorStateProps {
  height: number;
  title: string;
  description: string;
  onRetry?: () => void;
  retryLabel?: string;
}

const ReceiptErrorState = ({
  height,
  title,
  description,
  onRetry,
  retryLabel,
}: ReceiptErrorStateProps) => (
  <Box
    minHeight={height}
    alignItems="center"
    justifyContent="center"
    gap="400"
    paddingHorizontal="800"
  >
    <Box gap="200">
      <Text variant="body" fontWeight="500" textAlign="center" accessibilityLiveRegion="polite">
        {title}
      </Text>
      <Text variant="body" color="text-secondary" textAlign="center">
        {description}
      </Text>
    </Box>
    {onRetry && retryLabel && (
      <Button
        emphasis="medium"
        fullWidth={false}
        trackingName="TransactionReceiptRetryButton"
        onPress={onRetry}
      >
        {retryLabel}
      </Button>
    )}
  </Box>
);
