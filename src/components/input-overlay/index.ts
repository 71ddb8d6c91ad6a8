export { MoveMoneyDescriptionModal } from './MoveMoneyDescriptionModal';
export { MoveMoneyInputOverlay } from './MoveMoneyInputOverlay';
export { MoveMoneyOverlayModal } from './MoveMoneyOverlayModal';
export { useOverlayText } from './useOverlayText';
