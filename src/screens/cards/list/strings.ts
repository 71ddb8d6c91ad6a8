import { defineStrings } from '@ledgora/i18n';

export const cardsListStrings = defineStrings('CardsListScreen_f6v2qk', {
  back: 'Back',
  cards: 'Cards',
});

export const cardStackStrings = defineStrings('CardStack_y8d5nt', {
  virtual: 'virtual',
  physical: 'physical',
  openCard: 'Open {kindLabel} card',
  cardCountVirtual: '{count} virtual',
  cardCountPhysical: '{count} physical',
  addCard: 'Add card',
  shipPhysicalCard: 'Ship physical card',
});
