const handlers: (() => boolean)[] = [];
let goBack = () => {};

export const backButton = {
  onPress(handler: () => boolean) {
    handlers.push(handler);
    return () => void handlers.splice(handlers.indexOf(handler), 1);
  },
  /** True when a handler has dealt with the press. */
  press() {
    const handled = handlers.toReversed().some((handler) => handler());
    if (!handled) goBack();
    return handled;
  },
  /** What a press does that no handler wants; the navigator says it. */
  otherwise(action: () => void) {
    goBack = action;
  },
};
