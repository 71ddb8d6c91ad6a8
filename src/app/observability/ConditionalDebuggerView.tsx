import { DebuggerView } from '@ledgora/observability';
import { useAtomValue } from 'jotai';
import { Suspense } from 'react';
import { debuggerEnabledState } from '#core/reports';
import { IS_INTERNAL_BUILD } from '#core/settings';

/** The in-app debugger above every screen, for developers who have switched it on. */
export function ConditionalDebuggerView() {
  const isEnabled = useAtomValue(debuggerEnabledState);
  if (!IS_INTERNAL_BUILD || isEnabled !== true) return null;
  return (
    <Suspense>
      <DebuggerView />
    </Suspense>
  );
}
