import { createContext, useContext } from 'react';

/** The animations of a card that its content can start. */
export interface ItemAnimation {
  /** Fades the card out; then the caller removes it from the list. */
  dismiss(onDismissed?: () => void): void;
  /** Call it right before the content changes, so that the card animates to its new height. */
  prepareUpdate(): void;
  pressIn(): void;
  pressOut(): void;
}

const nothing = () => {};
export const noItemAnimation: ItemAnimation = {
  dismiss: nothing,
  prepareUpdate: nothing,
  pressIn: nothing,
  pressOut: nothing,
};
export const ItemAnimationContext = createContext(noItemAnimation);
export const useItemAnimation = () => useContext(ItemAnimationContext);
