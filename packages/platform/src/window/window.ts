import type { DeviceValue } from '../deviceValue';

export interface WindowSize {
  width: number;
  height: number;
  /** Device pixels per layout unit. */
  pixelRatio: number;
}

export interface Insets {
  top: number;
  right: number;
  bottom: number;
  left: number;
}

/** The app's window, in layout units. */
export declare const windowSize: DeviceValue<WindowSize>;

/** The position of the window's visible part on the display. */
export declare const VisibleWindowFrameModule: {
  getVisibleWindowFrame(): Promise<{ left: number; top: number }>;
};
/** The radius of the display's corners in layout units; 0 when they are square or unknown. */
export declare const ScreenCornerRadius: { readonly cornerRadius: number };
