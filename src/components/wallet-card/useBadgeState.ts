import { useMemo } from 'react';
import { badgeState, type CardBadgeState, type CardFacts } from './cardModel';

export const useBadgeState = (card?: CardFacts | null, deactivated = false): CardBadgeState =>
  useMemo(() => badgeState(card, deactivated), [card, deactivated]);
