import { ProbatoNativeModule } from '@ledgora/platform';
import { useEffect, useState } from 'react';

/** Whether pictures of the app are being taken, and everything that moves has to hold still. */
export const isProbatoRunning = (): boolean => ProbatoNativeModule !== undefined;

const pending = new Set<object>();
const waiting = new Set<() => void>();
const settle = () => {
  if (pending.size > 0) return;
  for (const resolve of waiting) resolve();
  waiting.clear();
};

/** Tracks which content is still loading or moving. */
export const IdlingRegistry = {
  /** Registers content as busy until the callback is called. Further calls have no effect. */
  createIdlingResourceCallback() {
    const content = {};
    pending.add(content);
    return () => {
      if (pending.delete(content)) settle();
    };
  },
  /** The name of the test case that waits. */
  waitForIdle: (_testName: string) =>
    new Promise<void>((resolve) => {
      waiting.add(resolve);
      settle();
    }),
  clear() {
    pending.clear();
    settle();
  },
};

/** Returns a callback for a component to call once its content has settled. */
export function useIdlingResourceCallback(): () => void {
  const [settled] = useState(() =>
    isProbatoRunning() ? IdlingRegistry.createIdlingResourceCallback() : () => {},
  );
  useEffect(() => settled, [settled]);
  return settled;
}
