import { backButton } from '@ledgora/platform';
import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';
import { useUnsavedChangesAlert } from '#components/unsaved-changes';
import type { AdminNavigation } from './adminNavigation';

/**
 * Asks for confirmation before the phone's back button or gesture leaves a page with unsaved
 * changes. On a page without a screen of its own they call `comeBack`, which returns to the page
 * before.
 */
export function useMobileBridgeBackPrevention(
  dirty: boolean,
  navigation: AdminNavigation,
  comeBack?: () => void,
) {
  const showUnsavedChangesAlert = useUnsavedChangesAlert();
  const isFocused = useIsFocused();

  const handleBackAttempted = useCallback(
    ({ resumeBack }: { resumeBack: () => void }) =>
      showUnsavedChangesAlert({ onDiscard: resumeBack }),
    [showUnsavedChangesAlert],
  );

  useEffect(() => {
    if (!dirty || !isFocused) return;
    const ask = () => handleBackAttempted({ resumeBack: navigation.goBack });
    const endGesture = navigation.addListener('gestureCancel', ask);
    const endButton = backButton.onPress(() => {
      ask();
      return true;
    });
    return () => {
      endGesture();
      endButton();
    };
  }, [dirty, isFocused, navigation, handleBackAttempted]);

  useEffect(() => {
    if (!comeBack || !isFocused) return;
    return backButton.onPress(() => {
      comeBack();
      return true;
    });
  }, [comeBack, isFocused]);

  return { handleBackAttempted };
}
