import type { ColorKey } from '@ledgora/design-tokens';
import type { ReactNode } from 'react';
import { Box } from '../box';
import { BaseButton } from '../button';
import { Divider } from '../layout/Divider';
import { Header, type HeaderProps } from './Header';
import { Section } from './Section';
import { SectionContextProvider } from './SectionContext';

export interface HomeCardProps extends HeaderProps {
  backgroundColor?: ColorKey;
  /** Adds space below the card. */
  cardSpacer?: boolean;
  children?: ReactNode;
}

/** A card for pages that consist of cards: it has a header, sections and a footer. */
function PlainHomeCard({
  backgroundColor = 'bg-surface',
  cardSpacer = true,
  children,
  ...header
}: HomeCardProps) {
  const hasHeader = header.title !== undefined;
  return (
    <Box backgroundColor={backgroundColor} marginBottom={cardSpacer ? '200' : undefined}>
      {hasHeader && <Header {...header} />}
      <SectionContextProvider hasCardHeader={hasHeader}>{children}</SectionContextProvider>
    </Box>
  );
}

interface FooterAction {
  label: string;
  onPress: () => void;
}
export interface FooterWithActionsProps {
  primaryAction: FooterAction;
  secondaryAction?: FooterAction & { color?: ColorKey };
}

export const FooterWithActions = ({ primaryAction, secondaryAction }: FooterWithActionsProps) => (
  <Box paddingBottom="200" paddingHorizontal="400">
    <Box paddingVertical="200">
      <BaseButton emphasis="medium" variant="body-md/semibold" onPress={primaryAction.onPress}>
        {primaryAction.label}
      </BaseButton>
    </Box>
    {secondaryAction && (
      <Box paddingVertical="200" alignItems="center">
        <BaseButton
          emphasis="low"
          variant="body-md"
          color={secondaryAction.color}
          onPress={secondaryAction.onPress}
        >
          {secondaryAction.label}
        </BaseButton>
      </Box>
    )}
  </Box>
);

export const HomeCard = Object.assign(PlainHomeCard, {
  Section,
  Divider,
  Footer: FooterWithActions,
});
