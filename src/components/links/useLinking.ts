import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { clipboard, debouncePresses, type Linking, linking } from '@ledgora/platform';
import { useMemo } from 'react';
import { useShowToast } from '#components/toasts';
import { isOpenable } from './isOpenable';
import { linkStrings } from './strings';

type Target = string | { url: string; reportErrors?: boolean };
type SafeLinking = Omit<Linking, 'openURL'> & { openURL(target: Target): void };

/** Opens addresses outside the app, and helps the user when that fails. */
export function useLinking(): SafeLinking {
  const [i18n] = useI18n(linkStrings);
  const { showErrorToast, showSuccessToast } = useShowToast();

  return useMemo(() => {
    const copy = async (url: string) => {
      try {
        await clipboard.setText(url);
        showSuccessToast(i18n.translate('urlCopied'));
      } catch (error) {
        Observability.logger.warn({ tags: ['useLinking'], message: 'Copying failed', error });
      }
    };
    const openURL = async (target: Target) => {
      const { url, reportErrors = false } = typeof target === 'string' ? { url: target } : target;
      try {
        if (!isOpenable(url)) throw new Error('Addresses of this kind are not opened');
        // Otherwise the second tap of a double tap would open the page again.
        debouncePresses();
        await linking.openURL(url);
      } catch (error) {
        const action = { label: i18n.translate('copyUrl'), onPress: () => void copy(url) };
        showErrorToast(i18n.translate('errorOpeningLink'), action);
        if (!reportErrors) return;
        Observability.logger.error({
          tags: ['useLinking', 'openURL'],
          message: 'Error opening URL',
          error,
        });
      }
    };
    return { ...linking, openURL: (target) => void openURL(target) };
  }, [i18n, showErrorToast, showSuccessToast]);
}
