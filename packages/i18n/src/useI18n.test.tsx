import { act, render, screen } from '@testing-library/react-native';
import { Component } from 'react';
import { Text } from 'react-native';
import {
  type Dictionary,
  defineStrings,
  type I18n,
  I18nContext,
  I18nManager,
  useI18n,
  withI18n,
} from '.';

const cardsStrings = defineStrings('Cards_1f3a9c', {
  Cards: {
    title: 'Cards',
    endingIn: 'Card ending in {digits}',
    count: { one: '{count} card', other: '{count} cards' },
  },
});
const german: Dictionary = {
  Cards: { title: 'Karten', count: { one: '{count} Karte', other: '{count} Karten' } },
};

const onError = jest.fn();
const managerIn = (locale: string) =>
  new I18nManager(
    { locale, currency: 'usd', fallbackLocale: 'en', onError },
    { Cards_1f3a9c__de: german },
  );

function Cards({ count = 1200 }) {
  const [i18n] = useI18n(cardsStrings);
  return (
    <Text>
      {i18n.translate('Cards.title')}, {i18n.translate('Cards.count', { count })},{' '}
      {i18n.translate('Cards.endingIn', { digits: '0042' })}
    </Text>
  );
}

test('texts follow the phone into another language, and stay English where it has none', () => {
  const cardsIn = (locale: string, count?: number) => (
    <I18nContext value={managerIn(locale)}>
      <Cards count={count} />
    </I18nContext>
  );
  render(cardsIn('en-US'));
  screen.getByText('Cards, 1,200 cards, Card ending in 0042');
  screen.rerender(cardsIn('de-AT'));
  screen.getByText('Karten, 1 200 Karten, Card ending in 0042');
  // Russian rules would take the form for 1.
  screen.rerender(cardsIn('ru-RU', 21));
  screen.getByText('Cards, 21 cards, Card ending in 0042');
  expect(onError).not.toHaveBeenCalled();
});

test('a table that arrives late replaces the English texts', async () => {
  let arrive = (_: Dictionary) => {};
  const translations = () =>
    new Promise<Dictionary>((resolve) => {
      arrive = resolve;
    });
  const Title = () => {
    const [i18n] = useI18n({ id: 'Title_8d2k1x', fallback: { title: 'Cards' }, translations });
    return <Text>{i18n.translate('title')}</Text>;
  };
  const manager = managerIn('fr');
  render(
    <I18nContext value={manager}>
      <Title />
    </I18nContext>,
  );
  screen.getByText('Cards');
  await act(async () => arrive({ title: 'Cartes' }));
  await screen.findByText('Cartes');
  expect(manager.loading).toBe(false);
  expect(manager.extract()).toHaveProperty('Title_8d2k1x__fr', { title: 'Cartes' });
});

test('components find the texts that one around them shares, after their own', () => {
  const legalStrings = defineStrings('Legal_7w1q0z', {
    Legal: { send: 'By pressing {button} you agree', title: 'Legal' },
    Cards: { title: 'never shown' },
  });
  const Legal = () => {
    const [, ShareTranslations] = useI18n(legalStrings);
    return (
      <ShareTranslations>
        <Agreement />
        <Cards />
      </ShareTranslations>
    );
  };
  const Agreement = () => {
    const [own] = useI18n(cardsStrings);
    const [shared] = useI18n();
    return (
      <Text>
        {own.translate('Legal.send' as string, { button: <Text>Send</Text> })}
        {own.translate('title', { scope: 'Legal' })}
        {String(shared.translationKeyExists('Legal.title'))}
        {String(own.translationKeyExists('Legal.constructor'))}
      </Text>
    );
  };
  render(
    <I18nContext value={managerIn('en')}>
      <Legal />
    </I18nContext>,
  );
  screen.getByText('By pressing Send you agreeLegaltruefalse');
  screen.getByText(/^Cards, /);
});

test('a missing text or value shows what is missing and is reported', () => {
  const Broken = () => {
    const [i18n] = useI18n(cardsStrings);
    // @ts-expect-error: the type checker knows the keys of a table.
    const lost = i18n.translate('Cards.lost');
    return (
      <Text>
        {i18n.translate('Cards.endingIn')} {lost}
      </Text>
    );
  };
  render(
    <I18nContext value={managerIn('en')}>
      <Broken />
    </I18nContext>,
  );
  screen.getByText('Card ending in {digits} Cards.lost');
  expect(onError.mock.calls.map(([error]) => error.message)).toEqual([
    'No text for "Cards.lost"',
    '"Cards.endingIn" has no value for {digits}',
  ]);
});

test('a component without hooks gets the translator, and stays what it was to others', () => {
  class Title extends Component<{ i18n: I18n; end: string }> {
    static route = 'cards';
    override render() {
      return <Text>{this.props.i18n.translate('Cards.title') + this.props.end}</Text>;
    }
  }
  const Translated = withI18n(cardsStrings)(Title);
  render(
    <I18nContext value={managerIn('de')}>
      <Translated end="!" />
    </I18nContext>,
  );
  screen.getByText('Karten!');
  expect({ ...Translated }).toMatchObject({ displayName: 'withI18n(Title)', route: 'cards' });
});
