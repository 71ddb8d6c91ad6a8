import { useRef } from 'react';
import { useUnsavedChangesAlert } from '#components/unsaved-changes';
import { useLeaveGuard } from '#core/navigation';
import { isSubmitting as isAppHeldUp } from '#core/submission';

interface FormGuard {
  hasChanges: boolean;
  isSubmitting: boolean;
  /** Runs before the form is left without having been saved. */
  cleanUp?: () => Promise<unknown>;
}

/**
 * Keeps a form open while it is sent, and asks before changes are lost, whatever way leads out. Gives
 * the function that lets it go once it is saved.
 */
export function useFormGuard({ hasChanges, isSubmitting, cleanUp }: FormGuard) {
  const askAboutChanges = useUnsavedChangesAlert();
  const isSaved = useRef(false);

  useLeaveGuard(hasChanges || isSubmitting || !!cleanUp, async () => {
    if (isSaved.current) return true;
    // What waited for it to end would be lost otherwise: a link is followed once.
    if (isSubmitting) return !isAppHeldUp();
    const mayLeave =
      !hasChanges ||
      (await new Promise<boolean>((resolve) =>
        askAboutChanges({
          onKeepEditing: () => resolve(false),
          onDiscard: () => resolve(true),
        }),
      ));
    if (mayLeave) await cleanUp?.();
    return mayLeave;
  });

  return () => {
    isSaved.current = true;
  };
}
