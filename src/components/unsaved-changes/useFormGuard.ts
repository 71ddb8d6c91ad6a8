import { useRef, useState } from 'react';
import { useLeaveGuard } from '#core/navigation';
import { isHeldUp, type Outcome } from '#core/submission';
import { useUnsavedChangesAlert } from './useUnsavedChangesAlert';

/** Takes back what an attempt without a clear end may have left at the bank. */
export interface Undo {
  /** Also without an unclear answer: when an attempt may have done half of what it was to do. */
  isNeeded?: boolean;
  /** Whether nothing of it is left. Also loads again what the page below shows. */
  run(): Promise<boolean>;
  /** Says that it failed, in the words of a failed save. */
  tellFailure(): void;
}

interface FormGuard {
  hasChanges: boolean;
  isSubmitting: boolean;
  /** Runs before the form is left without having been saved, once `heard` got an unclear answer. */
  undo: Undo | 'nothing to undo';
}

/**
 * Keeps a form open while it is sent, and asks before changes are lost, whatever way leads out. Every
 * answer to a save goes through `heard`: `const answer = heard(await save(values))`.
 */
export function useFormGuard({ hasChanges, isSubmitting, undo }: FormGuard) {
  const askAboutChanges = useUnsavedChangesAlert();
  // The bank may have what was sent although no answer came: then what it had before is a change, too.
  const [isUnanswered, setUnanswered] = useState(false);
  const isSaved = useRef(false);
  const hasUndoFailed = useRef(false);
  const needed = undo !== 'nothing to undo' && (undo.isNeeded || isUnanswered) ? undo : undefined;

  /** Undoes what was sent. Whoever has read that this failed may leave at the next try. */
  async function giveUp() {
    if (!needed || (await needed.run()) || hasUndoFailed.current) return true;
    hasUndoFailed.current = true;
    needed.tellFailure();
    return false;
  }

  useLeaveGuard(hasChanges || isSubmitting || !!needed, async () => {
    if (isSaved.current) return true;
    // What waited for it to end would be lost otherwise: a link is followed once.
    if (isSubmitting) return !isHeldUp();
    const mayLeave =
      !(hasChanges || isUnanswered) ||
      (await new Promise<boolean>((resolve) =>
        askAboutChanges({
          mayBeSaved: !!needed && hasUndoFailed.current,
          onKeepEditing: () => resolve(false),
          onDiscard: () => resolve(true),
        }),
      ));
    return mayLeave && giveUp();
  });

  /** The form may go: nothing in it waits to be saved. */
  const letGo = () => {
    isSaved.current = true;
  };
  return {
    isUnanswered,
    letGo,
    heard<Answer extends { status: Outcome } | undefined>(answer: Answer): Answer {
      if (answer?.status === 'done') letGo();
      if (answer?.status === 'unclear') setUnanswered(true);
      return answer;
    },
  };
}
