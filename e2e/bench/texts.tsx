// A screen with a text, a date, an amount and a name, as all screens of the app format them.
import { I18nContext, useCurrency, useI18n } from '@ledgora/i18n';
import { use } from 'react';
import { AppRegistry, Text, View } from 'react-native';
import { I18nContextProvider } from '../../src/app/providers/I18nContextProvider';

const strings = {
  id: 'Draw_5t0p2w',
  fallback: {
    title: 'Upcoming repayment',
    due: 'On {day}, we will withdraw {amount} from your account.',
    cards: { one: '{count} card', other: '{count} cards' },
  },
  translations: {
    de: {
      title: 'Anstehende Rückzahlung',
      due: 'Am {day} buchen wir {amount} von Ihrem Konto ab.',
      cards: { one: '{count} Karte', other: '{count} Karten' },
    },
    ja: {
      title: '次回の返済',
      due: '{day}に{amount}を口座から引き落とします。',
      cards: { other: 'カード{count}枚' },
    },
    th: {
      title: 'การชำระคืนที่จะถึง',
      due: 'เราจะหักเงิน {amount} จากบัญชีของคุณในวันที่ {day}',
      cards: { other: 'บัตร {count} ใบ' },
    },
  },
};

function Screen() {
  const [i18n] = useI18n(strings);
  const { formatCurrency } = useCurrency();
  const day = i18n.formatDate(new Date('2026-03-05T02:00Z'), { month: 'long', day: 'numeric' });
  const amount = formatCurrency({ value: '1234.5', currency: 'USD', form: 'short' });
  return (
    <View style={{ padding: 24, gap: 16 }}>
      <Text style={{ fontSize: 28, fontWeight: '600' }}>{i18n.translate('title')}</Text>
      <Text style={{ fontSize: 17 }}>{i18n.translate('due', { day, amount })}</Text>
      <Text style={{ fontSize: 17 }}>{i18n.translate('cards', { count: 12_000 })}</Text>
      <Text style={{ fontSize: 17 }}>{i18n.formatName('太郎', '山田', { full: true })}</Text>
      <Text style={{ color: '#666' }}>{use(I18nContext)?.details.locale}</Text>
    </View>
  );
}

const App = () => (
  <I18nContextProvider>
    <Screen />
  </I18nContextProvider>
);

AppRegistry.registerComponent('Texts', () => App);
AppRegistry.runApplication('Texts', {
  initialProps: {},
  rootTag: document.getElementById('root') as never,
});
