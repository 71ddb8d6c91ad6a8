// The system can't take a picture of a web view, so the screen's plain background is shown instead.
export const copyPage = async () => undefined;
export const StillPage = () => null;
