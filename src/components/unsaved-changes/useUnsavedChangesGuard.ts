import { useLeaveGuard } from '#core/navigation';
import { useUnsavedChangesAlert } from './useUnsavedChangesAlert';

/** Asks before this screen is left with its edits, whatever way leads out; only a logout doesn't ask. */
export function useUnsavedChangesGuard(hasChanges: boolean): void {
  const askAboutChanges = useUnsavedChangesAlert();
  useLeaveGuard(
    hasChanges,
    () =>
      new Promise((resolve) =>
        askAboutChanges({
          onKeepEditing: () => resolve(false),
          onDiscard: () => resolve(true),
        }),
      ),
  );
}
