import { useI18n } from '@ledgora/i18n';
import { AppAuthError, ConfigurationError, LoggedOutError, NetworkError } from '@ledgora/identity';
import { Observability } from '@ledgora/observability';
import { linking } from '@ledgora/platform';
import { useCallback } from 'react';
import { useDialog } from '#components/dialogs';
import { SUPPORT_URL } from '#core/settings';
import { identityStrings } from './strings';

type Failure = 'noNetwork' | 'clockWrong' | 'noBrowser' | 'serverError' | 'configuration';

/** Errors that the user can fix. The others lead to support. */
const plainFailures: Partial<Record<string, Failure>> = {
  networkError: 'noNetwork',
  idTokenValidationFailedError: 'clockWrong',
  noBrowser: 'noBrowser',
};

/** Shows why a login has failed, unless the user has cancelled it. */
export function useIdentityLoginErrorHandler() {
  const [i18n] = useI18n(identityStrings);
  const { showDialog, hideDialog } = useDialog();

  return useCallback(
    (error: Error) => {
      const isBrowserFailure = error instanceof AppAuthError;
      if (isBrowserFailure && error.type === 'userCancelledFlow') return;
      // The session has ended during a step-up, and the user has already been told.
      if (error instanceof LoggedOutError) return;
      const plain =
        isBrowserFailure || error instanceof NetworkError
          ? plainFailures[error.type ?? '']
          : undefined;
      const isConfiguration = error instanceof ConfigurationError;
      if (!plain && !isConfiguration && !(isBrowserFailure && error.type === 'serverError'))
        warnOfUnknown(error);

      const failure = plain ?? (isConfiguration ? 'configuration' : 'serverError');
      const ok = { label: i18n.translate('identity.ok'), onPress: hideDialog };
      const contactSupport = () => {
        hideDialog();
        linking.openURL(SUPPORT_URL).catch(reportRefusedLink);
      };
      showDialog({
        title: i18n.translate(`identity.error.${failure}.title`),
        body: i18n.translate(`identity.error.${failure}.message`),
        layout: plain ? 'vertical' : 'horizontal',
        actions: plain
          ? [{ ...ok, variant: 'primary' }]
          : [
              { ...ok, variant: 'tertiary' },
              {
                label: i18n.translate('identity.contactSupport'),
                variant: 'primary',
                onPress: contactSupport,
              },
            ],
      });
    },
    [i18n, showDialog, hideDialog],
  );
}

function warnOfUnknown(error: Error) {
  const isBrowserFailure = error instanceof AppAuthError;
  Observability.logger.warn({
    tags: ['identity', 'auth'],
    message: isBrowserFailure
      ? 'Error type does not match any cases, falling back to ServerError'
      : 'Error type is not an appauth error or configuration error, falling back to ServerError',
    metadata: {
      errorType: isBrowserFailure ? error.type : (error.constructor?.name ?? 'Unknown'),
      errorName: error.name,
      errorMessage: error.message,
    },
    error,
  });
}

const reportRefusedLink = (error: Error) =>
  Observability.logger.error({
    tags: ['identity', 'support'],
    message: 'Failed to open support URL',
    metadata: { supportUrl: SUPPORT_URL, errorMessage: error.message },
    error,
  });
