import { appState } from './appState';

/**
 * Calls back once the app has been in the foreground for so long without a break, so that the user
 * has had the time to see something. Returns a function that cancels it.
 */
export function onceSeenFor(ms: number, callback: () => void): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  function begin() {
    clearTimeout(timer);
    if (appState.get() !== 'background') timer = setTimeout(finish, ms);
  }
  begin();
  // Subscribes after `begin` has read the state, because listeners are only told of later changes.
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
