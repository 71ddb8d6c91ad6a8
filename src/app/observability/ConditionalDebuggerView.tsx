import { DebuggerView } from '@ledgora/observability';
import { useAtomValue } from 'jotai';
import { Suspense } from 'react';
import { debuggerEnabledState } from '#core/reports';
import { IS_INTERNAL_BUILD } from '#core/settings';

/** The in-app debugger above every screen, for developers who have switched it on. */
export const ConditionalDebuggerView = () =>
  IS_INTERNAL_BUILD ? (
    // Within it, since reading the switch and loading the debugger would hold up the whole app.
    <Suspense>
      <SwitchedDebuggerView />
    </Suspense>
  ) : null;

const SwitchedDebuggerView = () =>
  useAtomValue(debuggerEnabledState) === true ? <DebuggerView /> : null;
