import { lazy } from 'react';

/** Loads when it is shown first: most people never see it. */
export const DebuggerView = lazy(() =>
  import('./view/DebuggerView').then((m) => ({ default: m.DebuggerView })),
);
