import { Box } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useDeviceValue, windowSize } from '@ledgora/platform';
import { WebView, type WebViewCommands } from '@ledgora/platform/web-view';
import { useRef, useState } from 'react';
import { CoveringSpinner } from '#components/icons';
import { useTimeLimit } from '#components/time-limit';
import { STRIPE_JS_ORIGIN, STRIPE_NETWORK_ORIGIN } from '#core/settings';

const ASPECT_RATIO = 177 / 110;
/** How long the page may take to show the card number. With weak reception it needs as long as other requests. */
const TIMEOUT_MS = 60_000;

/** Makes the page as wide as its frame, and prevents zooming. */
const fixedViewport = `
  const viewport = document.createElement('meta');
  viewport.name = 'viewport';
  viewport.content = 'width=device-width, initial-scale=1, maximum-scale=1, user-scalable=0';
  document.head.appendChild(viewport);
`;

interface SensitiveCardDetailsProps {
  /** The page's address is still loading. */
  loading: boolean;
  iframeUrl?: string;
  /** Called when the page doesn't show the number in time, or fails. */
  onFailed(): void;
  /** Called when the page is gone after it has shown the number. */
  onLost(): void;
}

/** Shows the page on which the card processor displays the card number. */
export function SensitiveCardDetails({
  loading,
  iframeUrl,
  onFailed,
  onLost,
}: SensitiveCardDetailsProps) {
  const [isReady, setReady] = useState(false);
  const isAwaited = !!iframeUrl && !isReady;
  useTimeLimit(isAwaited, TIMEOUT_MS, onFailed);

  // In landscape a card as wide as the sheet would be higher than the window, and the number is at its lower edge.
  const { width, height } = useDeviceValue(windowSize);
  return (
    <Box width="100%" maxWidth={Math.min(width, height)} alignSelf="center">
      <Box
        backgroundColor="surface-elevated-strong"
        borderRadius="rounded-md"
        overflow="hidden"
        style={{ aspectRatio: ASPECT_RATIO }}
      >
        {iframeUrl && (
          <CardPage
            url={new URL(iframeUrl)}
            onReady={() => setReady(true)}
            onFailed={() => isAwaited && onFailed()}
            // A page that crashes the phone's browser each time would otherwise be requested without end.
            onLost={() => isReady && onLost()}
          />
        )}
        {(loading || !isReady) && <CoveringSpinner />}
      </Box>
    </Box>
  );
}

interface CardPageProps {
  url: URL;
  onReady(): void;
  onFailed(): void;
  onLost(): void;
}

function CardPage({ url, onReady, onFailed, onLost }: CardPageProps) {
  const { spacing } = useValtrioTheme();
  const page = useRef<WebViewCommands>(null);
  const allowedOrigins = [url.origin, STRIPE_JS_ORIGIN, STRIPE_NETWORK_ORIGIN];
  return (
    <WebView
      ref={page}
      source={{ url: url.href }}
      isolated
      transparent
      scrolls={false}
      scalesText={false}
      allowedOrigins={allowedOrigins}
      style={{ margin: spacing['500'] }}
      onMessage={({ text, origin, isMainFrame }) => {
        if (text === 'ready' && isMainFrame && allowedOrigins.includes(origin)) onReady();
      }}
      onLoadEnd={({ status }) => {
        if (status < 400) page.current?.run(fixedViewport);
        else onFailed();
      }}
      onLoadFailed={onFailed}
      onHistoryLost={onLost}
    />
  );
}
