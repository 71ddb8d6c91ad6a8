import { useCallback, useState } from 'react';
import { useWasNavigationReset } from '#core/navigation';
import { blockNavigation, watchUserSession } from '#core/submission';
import { useToastOperations } from './ToastProvider';

/**
 * Shows the result of a request in a toast, even if its screen was closed. Navigation is blocked while the toast
 * is visible, so that it isn't shown over another business. Only a result that `concerns` the user, such as that
 * of a PIN, is also shown there if it arrives after a switch.
 */
export function useTellResult(concerns: 'business' | 'person' = 'business') {
  const { showSuccessToast, showErrorToast } = useToastOperations();
  const hasLeft = useWasNavigationReset();
  const [isSameSession] = useState(watchUserSession);
  return useCallback(
    (outcome: 'success' | 'failure', message: string) => {
      if (concerns === 'person' ? !isSameSession() : hasLeft()) return;
      const show = outcome === 'success' ? showSuccessToast : showErrorToast;
      show(message, { onGone: blockNavigation() });
    },
    [showSuccessToast, showErrorToast, concerns, isSameSession, hasLeft],
  );
}
