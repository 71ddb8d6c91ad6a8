import { useCallback } from 'react';
import { useHasLeftEverything } from '#core/navigation';
import { holdUp } from '#core/submission';
import { useShowToast } from './ToastProvider';

/**
 * Tells in a toast what became of something that the person has waited for, also when its page has been
 * closed. Links and switches wait until it has gone: it never stands over another business.
 */
export function useTellResult() {
  const { showSuccessToast, showErrorToast } = useShowToast();
  const hasLeft = useHasLeftEverything();
  return useCallback(
    (outcome: 'success' | 'failure', message: string) => {
      if (hasLeft()) return;
      const show = outcome === 'success' ? showSuccessToast : showErrorToast;
      show(message, { onGone: holdUp() });
    },
    [showSuccessToast, showErrorToast, hasLeft],
  );
}
