import { useRef, useState } from 'react';
import { useLeaveGuard } from '#core/navigation';
import { isNavigationBlocked, type Outcome } from '#core/submission';
import { useUnsavedChangesAlert } from './useUnsavedChangesAlert';

/** Reverts what an unclear attempt may have changed at the bank. */
export interface Undo {
  /** True if an attempt may have changed a part, even without an unclear answer. */
  isNeeded?: boolean;
  /** Returns whether everything was reverted. Also reloads the data of the screen below. */
  run(): Promise<boolean>;
  /** Shows the message of a failed save. */
  tellFailure(): void;
}

interface FormGuard {
  hasChanges: boolean;
  isSubmitting: boolean;
  /** Runs before the user leaves without saving, if `trackOutcome` got an unclear answer. */
  undo: Undo | 'nothing to undo';
}

/**
 * Keeps a form open while it is being submitted, and asks before unsaved changes are lost, however the user
 * leaves. Pass every answer to a save through it: `const answer = trackOutcome(await save(values))`.
 */
export function useFormGuard({ hasChanges, isSubmitting, undo }: FormGuard) {
  const askAboutChanges = useUnsavedChangesAlert();
  // The bank may have saved the values although the answer got lost. Then the old values are a change, too.
  const [isUnanswered, setUnanswered] = useState(false);
  const isSaved = useRef(false);
  const hasUndoFailed = useRef(false);
  const needed = undo !== 'nothing to undo' && (undo.isNeeded || isUnanswered) ? undo : undefined;

  /** Reverts what was sent. If that fails, the user sees it once and may leave at the next try. */
  async function discard() {
    if (!needed || (await needed.run()) || hasUndoFailed.current) return true;
    hasUndoFailed.current = true;
    needed.tellFailure();
    return false;
  }

  useLeaveGuard(hasChanges || isSubmitting || !!needed, async () => {
    if (isSaved.current) return true;
    // A switch or link that waited for the submission must not be refused: it isn't repeated.
    if (isSubmitting) return !isNavigationBlocked();
    const mayLeave =
      !(hasChanges || isUnanswered) ||
      (await new Promise<boolean>((resolve) =>
        askAboutChanges({
          mayBeSaved: !!needed && hasUndoFailed.current,
          onKeepEditing: () => resolve(false),
          onDiscard: () => resolve(true),
        }),
      ));
    return mayLeave && discard();
  });

  /** Lets the form close without a question. */
  const allowLeaving = () => {
    isSaved.current = true;
  };
  return {
    isUnanswered,
    allowLeaving,
    trackOutcome<Answer extends { status: Outcome } | undefined>(answer: Answer): Answer {
      if (answer?.status === 'done') allowLeaving();
      if (answer?.status === 'unclear') setUnanswered(true);
      return answer;
    },
  };
}
