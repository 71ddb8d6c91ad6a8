export { Header, type HeaderProps } from './Header';
export type { CardAction } from './HeaderAction';
export {
  FooterWithActions,
  type FooterWithActionsProps,
  HomeCard,
  type HomeCardProps,
} from './HomeCard';
export { Section, SectionHeader, type SectionProps } from './Section';
export { SectionContext, SectionContextProvider, useIsInsideSection } from './SectionContext';
