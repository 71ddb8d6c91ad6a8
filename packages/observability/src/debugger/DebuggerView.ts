import { lazy } from 'react';

/** Loaded only when it is shown, since most users never see it. */
export const DebuggerView = lazy(() =>
  import('./view/DebuggerView').then((m) => ({ default: m.DebuggerView })),
);
