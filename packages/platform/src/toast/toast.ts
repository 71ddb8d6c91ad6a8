/** Lets the host application draw toasts over its own screens, too. */
export interface ToastModule {
  navigationBarHeight: number;
  /** Tells the host application which view is the toast, by its number. */
  updateToastTag(tag: number): void;
}
/** Undefined if the host application has no screens of its own. */
export declare const ToastNativeModule: ToastModule | undefined;
