// biome-ignore lint/plugin: the web's pages load under the kit's spinner and bar
import { Box, ProgressBar as KitProgressBar, Spinner } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import type { MobileBridgeClient } from '@ledgora/mobile-bridge';
import { useSignalValue } from '@ledgora/platform';
import { useEffect, useState } from 'react';
import type { ViewStyle } from 'react-native';
import { ErrorState } from '#components/error-state';
import { TitleBar } from '#components/title-bar';
import { errorComponentStrings, mobileBridgeHeaderStrings } from './strings';

/** Covers the page, which can't be pressed meanwhile. */
const cover: ViewStyle = { position: 'absolute', inset: 0, zIndex: 1000 };

export function FullPageLoader({ onEnd }: { onEnd?(): void }) {
  useEffect(() => onEnd, [onEnd]);
  return (
    <Box style={cover} backgroundColor="surface-base" alignItems="center" justifyContent="center">
      <Spinner />
    </Box>
  );
}

/** Shown while the page loads what the screen asks for. */
export const ProgressBar = () => (
  <Box position="absolute" top={0} left={0} right={0}>
    <KitProgressBar type="indeterminate" rounded={false} />
  </Box>
);

interface ErrorComponentProps {
  retry?: () => void;
  isBusy?: boolean;
  attempt?: number;
}

export function ErrorComponent({ retry, isBusy, attempt }: ErrorComponentProps) {
  const [i18n] = useI18n(errorComponentStrings);
  return (
    <ErrorState
      attempt={attempt}
      title={i18n.translate('ErrorComponent.title')}
      description={i18n.translate('ErrorComponent.message')}
      action={
        retry || isBusy
          ? {
              label: i18n.translate('ErrorComponent.tryAgain'),
              onPress: () => retry?.(),
              trackingName: 'AdminWebviewErrorRetryButton',
              loading: isBusy,
            }
          : undefined
      }
    />
  );
}

interface ErrorCoverProps {
  /** Each failed retry has an error of its own. */
  error: Error;
  client?: MobileBridgeClient;
  /** Some errors can't be solved by a retry. */
  retry?: () => void;
  onShow(): void;
  /** For screens without a header, where only the page has a way back. */
  goBack?: () => void;
}

export function ErrorCover({ error, client, retry, onShow, goBack }: ErrorCoverProps) {
  const [i18n] = useI18n(mobileBridgeHeaderStrings);
  const state = useSignalValue(client?.state.webViewState);
  const [latest, setLatest] = useState({ error, attempt: 1 });
  if (latest.error !== error) setLatest({ error, attempt: latest.attempt + 1 });
  useEffect(onShow, [onShow]);
  return (
    <Box style={cover} backgroundColor="surface-base">
      {goBack && <TitleBar leftAction={{ label: i18n.translate('back'), onPress: goBack }} />}
      <ErrorComponent
        retry={retry}
        isBusy={state === 'loading' || state === 'refreshing'}
        attempt={latest.attempt}
      />
    </Box>
  );
}
