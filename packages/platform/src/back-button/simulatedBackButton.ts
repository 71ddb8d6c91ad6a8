let handlers: (() => boolean)[] = [];
let goBack = () => false;

/** Calls the handlers, the latest first, until one has handled the press. */
export const isHandled = () => handlers.toReversed().some((handler) => handler());

export const backButton = {
  onPress(handler: () => boolean) {
    handlers.push(handler);
    // Callers may do this twice, as on a phone.
    return () => {
      handlers = handlers.filter((other) => other !== handler);
    };
  },
  /** False if there was nothing to go back to; a phone then leaves the app. */
  press: () => isHandled() || goBack(),
  /**
   * Sets what a press does that no handler has handled. The navigator goes back, and returns
   * whether it could.
   */
  otherwise(action: () => boolean) {
    goBack = action;
  },
};
