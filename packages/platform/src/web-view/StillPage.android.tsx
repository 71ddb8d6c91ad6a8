// The system gives no picture of a web view: the screen's plain surface stands in for it.
export const copyPage = async () => undefined;
export const StillPage = () => null;
