import { safePromise } from '../rpc/safePromise';
import type { Flow } from './flow';
import { MobileBridgeExecutePopFlow } from './MobileBridgeExecutePopFlow';

export type FlowRunner = ReturnType<typeof createFlowRunner>;

/** Only one flow at a time moves the web view. */
export function createFlowRunner(onEnd: () => Promise<unknown>) {
  let current: Flow | undefined;
  let latestRun: Promise<void> | undefined;
  return {
    current: () => current,
    async run(flow: Flow) {
      current = flow;
      latestRun = flow.run();
      try {
        await latestRun;
      } finally {
        if (current === flow) current = undefined;
        void safePromise(onEnd);
      }
    },
    /** The page may take its time to go back; meanwhile the app can close further screens. */
    isFree: () => !current || current instanceof MobileBridgeExecutePopFlow,
    /** Pages tell of their modals once, so whatever they say waits for the flow before. */
    end: () => safePromise(async () => latestRun),
    finishNavigation: () => current?.finishedNavigation?.(),
    forget() {
      current = undefined;
    },
  };
}
