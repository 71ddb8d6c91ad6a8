/** How the host application draws toasts over its own screens too. */
export interface ToastModule {
  navigationBarHeight: number;
  /** Tells it which view the toast is, by its number. */
  updateToastTag(tag: number): void;
}
/** Absent where the host application has no screens of its own. */
export declare const ToastNativeModule: ToastModule | undefined;
