import { backButton } from '@ledgora/platform';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

/** What the phone's back button does here, in place of leaving the screen. */
export function useBackButton(onBack: () => void, isActive = true) {
  const isListening = useIsFocused() && isActive;
  const act = useEffectEvent(onBack);
  useEffect(() => {
    if (!isListening) return;
    return backButton.onPress(() => {
      act();
      return true;
    });
  }, [isListening]);
}
