import { focusForScreenReader } from '@ledgora/platform';
import { useCallback, useRef } from 'react';
import type { HostInstance } from 'react-native';

/** A reference for a view, and what leads screen readers and keyboards to it. */
export function useAccessibilityFocus() {
  const view = useRef<HostInstance>(null);
  const focus = useCallback(() => {
    if (view.current) focusForScreenReader(view.current);
  }, []);
  return [view, focus] as const;
}
