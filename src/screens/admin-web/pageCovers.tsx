import { Box, ProgressBar as KitProgressBar, Spinner } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { useEffect } from 'react';
import type { ViewStyle } from 'react-native';
import { ErrorState } from '#components/error-state';
import { errorComponentStrings } from './strings';

/** Lies over the page, which can't be touched meanwhile. */
const cover: ViewStyle = { position: 'absolute', inset: 0, zIndex: 1000 };

export function FullPageLoader({ onEnd }: { onEnd?(): void }) {
  useEffect(() => onEnd, [onEnd]);
  return (
    <Box style={cover} backgroundColor="surface-base" alignItems="center" justifyContent="center">
      <Spinner />
    </Box>
  );
}

/** The page is catching up with the screen. */
export const ProgressBar = () => (
  <Box position="absolute" top={0} left={0} right={0}>
    <KitProgressBar type="indeterminate" rounded={false} />
  </Box>
);

export function ErrorComponent({ retry }: { retry: () => void }) {
  const [i18n] = useI18n(errorComponentStrings);
  return (
    <ErrorState
      title={i18n.translate('ErrorComponent.title')}
      description={i18n.translate('ErrorComponent.message')}
      action={{
        label: i18n.translate('ErrorComponent.tryAgain'),
        onPress: retry,
        trackingName: 'AdminWebviewErrorRetryButton',
      }}
    />
  );
}

export function ErrorCover({ retry = () => {}, onShow }: { retry?: () => void; onShow(): void }) {
  useEffect(onShow, [onShow]);
  return (
    <Box style={cover} backgroundColor="surface-base">
      <ErrorComponent retry={retry} />
    </Box>
  );
}
