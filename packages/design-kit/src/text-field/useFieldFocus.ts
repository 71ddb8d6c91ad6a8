import { afterInteractions, type TextInputInstance } from '@ledgora/platform';
import { NavigationContext } from '@react-navigation/native';
import { type RefObject, useContext, useEffect, useEffectEvent, useState } from 'react';
import { isProbatoRunning } from '../harness/idling';

interface FocusRequest {
  input: RefObject<TextInputInstance | null>;
  /** True focuses the field, false blurs it, and undefined does nothing. */
  focused?: boolean;
  waitsForNavigation: boolean;
  length: number;
  onGranted(): void;
}

/** Focuses or blurs a field as its parent asks, once the screen's transition has ended. */
export function useFieldFocus({
  input,
  focused,
  waitsForNavigation,
  length,
  onGranted,
}: FocusRequest) {
  // Outside a screen, such as in an overlay, there is no transition to wait for.
  const screen = useContext(NavigationContext);
  const [isReady, setReady] = useState(!waitsForNavigation);
  useEffect(() => {
    if (!screen) return setReady(true);
    return screen.addListener('transitionEnd' as never, () => setReady(true));
  }, [screen]);

  const takeFocus = useEffectEvent(() => {
    input.current?.focus();
    onGranted();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: asked again whenever the text's length changes
  useEffect(() => {
    if (!isReady || focused === undefined) return;
    if (!focused) return input.current?.blur();
    if (!input.current?.isFocused() && !isProbatoRunning()) return afterInteractions(takeFocus);
  }, [input, isReady, focused, length]);
}
