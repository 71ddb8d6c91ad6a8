import { ProbatoNativeModule } from '@ledgora/platform';
import { useEffect, useState } from 'react';
import { LogBox } from 'react-native';
import { createProbatoClient, type ProbatoState } from './clients';

const nativeVersionCode = 5;

async function validateNativeCodeIsUpToDate() {
  if ((await ProbatoNativeModule?.getNativeVersion()) !== nativeVersionCode)
    throw new Error(
      'Native Probato code is out of sync, rebuild the app and re-run probato. This can be done all at once by running probato with the `--forceInstall` flag.',
    );
}

/** Returns the test case to draw, and the callbacks for its result. */
export function useProbato(testLoader: () => void, useProbatoServer: boolean) {
  const [client] = useState(() => createProbatoClient(useProbatoServer));
  const [state, setState] = useState<ProbatoState>({ name: 'idle' });
  const [reports] = useState(() => ({
    reportScreenshot: (result: string) => void client.onScreenshotCaptured(result),
    reportError: (message: string) => void client.onFailedToRenderTestCase(message),
  }));
  useEffect(() => {
    let isWanted = true;
    async function start() {
      await validateNativeCodeIsUpToDate();
      if (!isWanted) return;
      LogBox.ignoreAllLogs();
      testLoader();
      client.stateListener = setState;
      client.start();
      ProbatoNativeModule?.log('Probato ready to start');
    }
    start().catch((error) =>
      // Thrown outside the promise, so that it ends the run like any fatal error.
      setTimeout(() => {
        throw error;
      }, 0),
    );
    return () => {
      isWanted = false;
      client.stop();
      client.stateListener = () => {};
    };
  }, [client, testLoader]);
  return { state, ...reports };
}
