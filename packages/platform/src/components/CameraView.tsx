import type { ReactNode, Ref } from 'react';

export interface Camera {
  /** Returns the plain path of a new picture file, which the caller owns. */
  takePicture(): Promise<string>;
}

export interface CameraViewProps {
  ref: Ref<Camera>;
  /** The camera can take pictures now. */
  onReady(): void;
  /** The camera doesn't start. */
  onError(): void;
}

/**
 * Fills its parent with the view of the phone's back camera. The app needs the permission first.
 */
export declare function CameraView(props: CameraViewProps): ReactNode;
