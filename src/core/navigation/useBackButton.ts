import { backButton } from '@ledgora/platform';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

/** Overrides the phone's back button on this screen. */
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
