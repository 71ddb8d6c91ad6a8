import { DebuggerView } from '@ledgora/observability';
import { useAtomValue } from 'jotai';
import { Suspense } from 'react';
import { debuggerEnabledState } from '#core/reports';
import { IS_INTERNAL_BUILD } from '#core/settings';

/** The in-app debugger above every screen, for developers who have turned it on. */
export const ConditionalDebuggerView = () =>
  IS_INTERNAL_BUILD ? (
    // In a `Suspense` of its own, since reading the setting and loading the debugger would delay
    // the whole app.
    <Suspense>
      <SwitchedDebuggerView />
    </Suspense>
  ) : null;

const SwitchedDebuggerView = () =>
  useAtomValue(debuggerEnabledState) === true ? <DebuggerView /> : null;
