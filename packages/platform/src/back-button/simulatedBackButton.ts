const handlers: (() => boolean)[] = [];
let goBack = () => {};

/** Whether one of the handlers, the latest first, has dealt with a press. */
export const isHandled = () => handlers.toReversed().some((handler) => handler());

export const backButton = {
  onPress(handler: () => boolean) {
    handlers.push(handler);
    return () => void handlers.splice(handlers.indexOf(handler), 1);
  },
  press() {
    if (!isHandled()) goBack();
  },
  /** What a press does that no handler wants; the navigator says it. */
  otherwise(action: () => void) {
    goBack = action;
  },
};
