/** True when the page shows the app in a frame of its own and must not start it itself. */
export const showInPhoneFrame = (): boolean => false;
