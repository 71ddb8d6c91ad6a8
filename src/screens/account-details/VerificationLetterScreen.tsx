import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { shareSheet } from '@ledgora/platform';
import { PdfView } from '@ledgora/platform/components';
import { useState } from 'react';
import { ErrorState } from '#components/error-state';
import { IconButton } from '#components/icons';
import { PageScreen, useScreenHeaderHeight, useScreenTitle } from '#components/screen';
import { letterPath } from './letterPath';
import { accountDetailsStrings } from './strings';

/** Shows the letter with which a business proves that it owns an account. */
export function VerificationLetterScreen() {
  const [i18n] = useI18n(accountDetailsStrings);
  const [isReadable, setReadable] = useState(true);
  useScreenTitle(i18n.translate('letter'));
  return (
    <PageScreen
      title={i18n.translate('letter')}
      trackingName="VerificationLetterBackButton"
      backLabel={i18n.translate('back')}
      right={
        isReadable && (
          <IconButton
            type="share"
            emphasis="secondary"
            accessibilityLabel={i18n.translate('share')}
            trackingName="VerificationLetterShareButton"
            onPress={() => shareSheet.shareFile(letterPath(), 'application/pdf')}
          />
        )
      }
    >
      {isReadable ? (
        <Letter onError={() => setReadable(false)} />
      ) : (
        <ErrorState title={i18n.translate('letterUnreadable')} />
      )}
    </PageScreen>
  );
}

function Letter({ onError }: { onError(): void }) {
  const [i18n] = useI18n(accountDetailsStrings);
  const marginTop = useScreenHeaderHeight();
  return (
    <Box flex={1} style={{ marginTop }}>
      <PdfView path={letterPath()} label={i18n.translate('letter')} onError={onError} />
    </Box>
  );
}
