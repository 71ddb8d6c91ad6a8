const handlers: (() => boolean)[] = [];
let goBack = () => false;

/** Whether one of the handlers, the latest first, has dealt with a press. */
export const isHandled = () => handlers.toReversed().some((handler) => handler());

export const backButton = {
  onPress(handler: () => boolean) {
    handlers.push(handler);
    return () => void handlers.splice(handlers.indexOf(handler), 1);
  },
  /** False when there was nothing to go back to: a phone then leaves the app. */
  press: () => isHandled() || goBack(),
  /** What a press does that no handler wants, and whether that did anything; the navigator says it. */
  otherwise(action: () => boolean) {
    goBack = action;
  },
};
