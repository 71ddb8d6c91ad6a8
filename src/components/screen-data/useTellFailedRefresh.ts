import { useI18n } from '@ledgora/i18n';
import { useShowToast } from '#components/toasts';
import { hasLostAccess, isUserAuthCancelled } from '#core/errors';
import { useOwnScreen } from '#core/navigation';
import { screenDataStrings } from './strings';

/**
 * Says that the data on the screen may be out of date. Returns false while another screen is on top:
 * the toast would seem to be about that one.
 */
export function useTellFailedRefresh() {
  const [i18n] = useI18n(screenDataStrings);
  const { showErrorToast } = useShowToast();
  const { isOnTop } = useOwnScreen();
  return (error: unknown): boolean => {
    if (!isOnTop()) return false;
    if (!isUserAuthCancelled(error) && !hasLostAccess(error))
      showErrorToast(i18n.translate('refreshFailed'), { isSingle: true });
    return true;
  };
}
