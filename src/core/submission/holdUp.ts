/** Nobody waits longer than this for what moves no money: neither links and switches nor the next step. */
export const PATIENCE_MS = 10_000;

const running = new Set<object>();
const listeners = new Set<() => void>();

const tellListeners = () => {
  for (const listener of [...listeners]) listener();
};

/**
 * From here on nothing takes the page away: something changes the bank's books, or nobody has read yet
 * how it went. Gives the function that ends it.
 */
export function holdUp(): () => void {
  const token = {};
  running.add(token);
  if (running.size === 1) tellListeners();
  return () => {
    if (running.delete(token) && running.size === 0) tellListeners();
  };
}

/**
 * Holds up the app for as long as `work` takes, also when its page has been closed: whoever began it hears
 * how it ends. What moves no money has a limit.
 */
export async function holdUpFor<T>(work: () => Promise<T>, limitMs?: number): Promise<T> {
  const end = holdUp();
  const timer = limitMs && setTimeout(end, limitMs);
  try {
    return await work();
  } finally {
    clearTimeout(timer);
    end();
  }
}

/** The app has to wait for nothing any more. */
export function endHoldUps() {
  if (running.size === 0) return;
  running.clear();
  tellListeners();
}

/**
 * Whether a screen waits for the bank's answer, or shows what became of a payment. Until somebody has
 * closed it, nothing may take the screen away.
 */
export const isHeldUp = (): boolean => running.size > 0;

/** Calls back whenever `isHeldUp` changes; gives the function that ends it. */
export function onHoldUpChange(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Waits until nothing is sent any more, and everything about it has been read. */
export const nothingHoldsUp = () =>
  new Promise<void>((resolve) => {
    if (!isHeldUp()) return resolve();
    const end = onHoldUpChange(() => {
      end();
      resolve();
    });
  });
