import { createContext, useContext } from 'react';

/** What content can do with the card around it. */
export interface ItemAnimation {
  /** Fades the card away; then the caller takes it out of the list. */
  dismiss(onDismissed?: () => void): void;
  /** Called right before the content changes, so that the card can follow it gently. */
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
