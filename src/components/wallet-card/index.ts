export {
  type CardBadgeState,
  type CardFacts,
  deliveryProgress,
  glowForState,
  resolveAccountName,
  TRANSLATION_KEY,
} from './cardModel';
export { useBadgeState } from './useBadgeState';
export { useCardLabel } from './useCardLabel';
export {
  CARD_ASPECT_RATIO,
  CARD_ROW_HEIGHT,
  useWholeCardShape,
  WalletCard,
} from './WalletCard';
export { WalletCardBadge } from './WalletCardBadge';
