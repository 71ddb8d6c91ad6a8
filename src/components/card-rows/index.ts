export { adminCardPage } from './adminCardPage';
export { CardAccessBanner, type CardAccessBannerProps } from './CardAccessBanner';
export { ReplacementCardFooter } from './ReplacementCardFooter';
export { useCardPressNavigation } from './useCardPressNavigation';
export { useOrderPhysicalCard } from './useOrderPhysicalCard';
export { canOrderPhysicalCard, getVisibleCards } from './visibleCards';
