import { useCallback, useState } from 'react';
import { useHasLeftEverything } from '#core/navigation';
import { holdUp, watchPresence } from '#core/submission';
import { useToastOperations } from './ToastProvider';

/**
 * Tells in a toast what became of something that the person has waited for, also when its page has been
 * closed. Links and switches wait until it has gone: it never stands over another business. Only what
 * `concerns` the person, such as a PIN, is told there, too, when it took too long to be waited for.
 */
export function useTellResult(concerns: 'business' | 'person' = 'business') {
  const { showSuccessToast, showErrorToast } = useToastOperations();
  const hasLeft = useHasLeftEverything();
  const [isStillHere] = useState(watchPresence);
  return useCallback(
    (outcome: 'success' | 'failure', message: string) => {
      if (concerns === 'person' ? !isStillHere() : hasLeft()) return;
      const show = outcome === 'success' ? showSuccessToast : showErrorToast;
      show(message, { onGone: holdUp() });
    },
    [showSuccessToast, showErrorToast, concerns, isStillHere, hasLeft],
  );
}
