import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { defineStrings, I18nContext, I18nManager, useI18n } from '.';

const cardsStrings = defineStrings('Cards_1f3a9c', {
  Cards: {
    title: 'Cards',
    endingIn: 'Card ending in {digits}',
    count: { one: '{count} card', other: '{count} cards' },
  },
});
const german = {
  Cards: { title: 'Karten', count: { one: '{count} Karte', other: '{count} Karten' } },
};

const managerIn = (locale: string) =>
  new I18nManager({ locale, currency: 'usd', fallbackLocale: 'en' }, { Cards_1f3a9c__de: german });

function Cards() {
  const [i18n] = useI18n(cardsStrings);
  return (
    <Text>
      {i18n.translate('Cards.title')}, {i18n.translate('Cards.count', { count: 1200 })},{' '}
      {i18n.translate('Cards.endingIn', { digits: '0042' })}
    </Text>
  );
}

test('texts follow the phone into another language, and stay English where it has none', () => {
  const cardsIn = (locale: string) => (
    <I18nContext value={managerIn(locale)}>
      <Cards />
    </I18nContext>
  );
  render(cardsIn('en-US'));
  screen.getByText('Cards, 1,200 cards, Card ending in 0042');
  screen.rerender(cardsIn('de-AT'));
  screen.getByText('Karten, 1 200 Karten, Card ending in 0042');
});
