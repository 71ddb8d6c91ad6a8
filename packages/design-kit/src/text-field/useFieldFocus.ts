import { afterInteractions, type TextInputInstance } from '@ledgora/platform';
import { NavigationContext } from '@react-navigation/native';
import { type RefObject, useContext, useEffect, useEffectEvent, useState } from 'react';
import { isProbatoRunning } from '../harness/idling';

interface FocusRequest {
  input: RefObject<TextInputInstance | null>;
  /** True asks for the focus, false gives it up, and without it nothing happens. */
  focused?: boolean;
  waitsForNavigation: boolean;
  length: number;
  onGranted(): void;
}

/** Follows the owner's wish for the focus, once the screen has come to rest. */
export function useFieldFocus({
  input,
  focused,
  waitsForNavigation,
  length,
  onGranted,
}: FocusRequest) {
  // Only a screen comes into view; what stands over all of them has nothing to wait for.
  const screen = useContext(NavigationContext);
  const [isReady, setReady] = useState(!waitsForNavigation);
  useEffect(() => {
    if (!screen) return setReady(true);
    return screen.addListener('transitionEnd' as never, () => setReady(true));
  }, [screen]);

  const grant = useEffectEvent(() => {
    input.current?.focus();
    onGranted();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: asked again whenever the text's length changes
  useEffect(() => {
    if (!isReady || focused === undefined) return;
    if (!focused) return input.current?.blur();
    if (!input.current?.isFocused() && !isProbatoRunning()) return afterInteractions(grant);
  }, [input, isReady, focused, length]);
}
