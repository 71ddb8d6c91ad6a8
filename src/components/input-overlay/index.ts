export {
  MoveMoneyDescriptionModal,
  type MoveMoneyDescriptionModalProps,
} from './MoveMoneyDescriptionModal';
export { MoveMoneyInputOverlay, type MoveMoneyInputOverlayProps } from './MoveMoneyInputOverlay';
export { MoveMoneyOverlayModal, type MoveMoneyOverlayModalProps } from './MoveMoneyOverlayModal';
