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

/** Knows which parts of the screen have not come to rest yet. */
export const IdlingRegistry = {
  /** Stands for content that settles when the callback is called; further calls change nothing. */
  createIdlingResourceCallback() {
    const content = {};
    pending.add(content);
    return () => {
      if (pending.delete(content)) settle();
    };
  },
  /** The name is that of the picture that waits. */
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

/** A callback by which a component tells that its content has settled. */
export function useIdlingResourceCallback(): () => void {
  const [settled] = useState(() =>
    isProbatoRunning() ? IdlingRegistry.createIdlingResourceCallback() : () => {},
  );
  useEffect(() => settled, [settled]);
  return settled;
}
