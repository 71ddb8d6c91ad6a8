import { VisibleWindowFrameModule } from '@ledgora/platform';
import type { HostInstance } from 'react-native';
import type { AnchorMeasurement } from './calculatePosition';

/** Measures a view's position on the layer that covers the whole window. */
export async function measureForModalAnchor(view: HostInstance): Promise<AnchorMeasurement> {
  const anchor = await new Promise<AnchorMeasurement>((resolve) =>
    view.measureInWindow((x, y, width, height) => resolve({ x, y, width, height })),
  );
  const frame = await VisibleWindowFrameModule?.getVisibleWindowFrame().catch(() => undefined);
  return frame ? { ...anchor, x: anchor.x + frame.left, y: anchor.y + frame.top } : anchor;
}
