interface CardChange {
  card: object | null;
  userErrors: readonly object[];
}

/** For `askBank`: the bank may accept a change without returning the card. */
export const unlessRefused = <Change extends CardChange>(change: Change) =>
  change.card || change.userErrors.length === 0 ? change : undefined;
