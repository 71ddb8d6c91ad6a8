import { browserEvent, browserValue } from '../simulator/browserValue';
import * as simulated from './simulatedWindow';
import type * as device from './window';

const viewport = globalThis.visualViewport;

export const windowSize: typeof device.windowSize = browserValue(
  () => ({
    width: Math.round(viewport ? viewport.width * viewport.scale : 412),
    height: Math.round(viewport ? viewport.height * viewport.scale : 915),
    ...simulated.windowSize.get(),
    pixelRatio: globalThis.devicePixelRatio ?? 2,
  }),
  simulated.windowSize.subscribe,
  browserEvent(viewport, 'resize'),
);

export const VisibleWindowFrameModule: typeof device.VisibleWindowFrameModule = {
  // Pages are measured from where they are seen.
  getVisibleWindowFrame: async () => ({ left: 0, top: 0 }),
};

export const ScreenCornerRadius: typeof device.ScreenCornerRadius = {
  get cornerRadius() {
    return simulated.cornerRadius.get();
  },
};
