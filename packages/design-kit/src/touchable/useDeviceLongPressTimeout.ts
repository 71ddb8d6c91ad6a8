import { useErrorLog } from '@ledgora/design-tokens';
import { LongPressTimeoutNativeModule } from '@ledgora/platform';
import { useEffect, useState } from 'react';

let deviceTimeout: number | undefined;
/** One request for the whole process: all pressables share its result, even a failure. */
let request: Promise<number | undefined> | undefined;

/** How long a long press takes, as set on the phone; undefined until it is known. */
export function useDeviceLongPressTimeout(): number | undefined {
  const [timeout, setTimeout] = useState(deviceTimeout);
  const logError = useErrorLog();
  useEffect(() => {
    if (timeout !== undefined) return;
    request ??= LongPressTimeoutNativeModule.getDeviceLongPressTimeout().then(
      (milliseconds) => (deviceTimeout = milliseconds),
      (error) => {
        logError(error);
        return undefined;
      },
    );
    let current = true;
    request.then((milliseconds) => current && setTimeout(milliseconds));
    return () => {
      current = false;
    };
  }, [timeout, logError]);
  return timeout;
}
