export { CardAccessBanner } from './CardAccessBanner';
export { ReplacementCardFooter } from './ReplacementCardFooter';
export { useAdminCardPage } from './useAdminCardPage';
export { useCardPressNavigation } from './useCardPressNavigation';
export { useOrderPhysicalCard } from './useOrderPhysicalCard';
export { canOrderPhysicalCard, getVisibleCards } from './visibleCards';
