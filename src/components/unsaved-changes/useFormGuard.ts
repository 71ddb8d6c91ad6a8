import { useRef } from 'react';
import { useLeaveGuard } from '#core/navigation';
import { isSubmitting as isAppHeldUp } from '#core/submission';
import { useUnsavedChangesAlert } from './useUnsavedChangesAlert';

/** Takes back what an attempt without a clear end may have left at the bank. */
export interface Undo {
  /** Whether nothing of it is left. Also loads again what the page below shows. */
  run(): Promise<boolean>;
  /** Says that it failed, in the words of a failed save. */
  tellFailure(): void;
}

interface FormGuard {
  hasChanges: boolean;
  isSubmitting: boolean;
  /** Runs before the form is left without having been saved. */
  undo: Undo | 'nothing to undo';
}

/**
 * Keeps a form open while it is sent, and asks before changes are lost, whatever way leads out. Gives
 * the function that lets it go once it is saved.
 */
export function useFormGuard({ hasChanges, isSubmitting, undo }: FormGuard) {
  const askAboutChanges = useUnsavedChangesAlert();
  const isSaved = useRef(false);
  const hasUndoFailed = useRef(false);

  /** Undoes what was sent. Whoever has read that this failed may leave at the next try. */
  async function giveUp() {
    if (undo === 'nothing to undo' || (await undo.run()) || hasUndoFailed.current) return true;
    hasUndoFailed.current = true;
    undo.tellFailure();
    return false;
  }

  useLeaveGuard(hasChanges || isSubmitting || undo !== 'nothing to undo', async () => {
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
    return mayLeave && giveUp();
  });

  return () => {
    isSaved.current = true;
  };
}
