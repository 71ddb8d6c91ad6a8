import { safePromise } from '../rpc/safePromise';
import type { Flow } from './flow';
import { MobileBridgeExecutePopFlow } from './MobileBridgeExecutePopFlow';

export type FlowRunner = ReturnType<typeof createFlowRunner>;

/** Runs one flow at a time. */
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
    /** True also while the page goes back: meanwhile the app can close further screens. */
    isFree: () => !current || current instanceof MobileBridgeExecutePopFlow,
    /** Waits for the flow in progress. Pages report their modals only once, so that must not be dropped. */
    end: () => safePromise(async () => latestRun),
    finishNavigation: () => current?.finishedNavigation?.(),
    forget() {
      current = undefined;
    },
  };
}
