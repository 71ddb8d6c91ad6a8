import { appState } from './appState';

/**
 * Calls back once the app has been in front of people for so long without a break: what shows while the
 * phone is put away is seen by nobody. Gives the function that ends it.
 */
export function onceSeenFor(ms: number, callback: () => void): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  function begin() {
    clearTimeout(timer);
    if (appState.get() !== 'background') timer = setTimeout(finish, ms);
  }
  begin();
  // After the first look: who subscribes hears of what differs from the last one.
  const unsubscribe = appState.subscribe(begin);
  function end() {
    clearTimeout(timer);
    unsubscribe();
  }
  function finish() {
    end();
    callback();
  }
  return end;
}
