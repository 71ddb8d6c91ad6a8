import { signal } from '@preact/signals-core';
import { assignWithRetainRelease } from '../rpc/retain';
import type { CameraMembers, LaunchCamera } from '../types/members';

export class CameraExtension {
  extend(): CameraMembers & { dispose(): void } {
    const isCameraSupported = signal(false);
    const handler = signal<LaunchCamera | undefined>(undefined);
    return {
      isCameraSupported,
      setLaunchCamera: (launch) => assignWithRetainRelease(handler, launch),
      async launchCamera(options) {
        const launch = handler.peek();
        if (!launch) throw new Error('Camera launch handler not set');
        return launch(options);
      },
      dispose() {
        assignWithRetainRelease(handler, undefined);
        isCameraSupported.value = false;
      },
    };
  }
}
