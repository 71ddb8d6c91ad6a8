import type { ReactNode, Ref } from 'react';

export interface Camera {
  /** Gives the plain path of a new picture file, which belongs to the caller. */
  takePicture(): Promise<string>;
}

export interface CameraViewProps {
  ref: Ref<Camera>;
  /** Pictures can be taken from now on. */
  onReady(): void;
  /** The camera doesn't start. */
  onError(): void;
}

/** Fills its parent with what the phone's back camera sees. The app needs the permission before. */
export declare function CameraView(props: CameraViewProps): ReactNode;
