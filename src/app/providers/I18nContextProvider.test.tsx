import { defineStrings, useCurrency, useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { deviceSimulator } from '@ledgora/platform';
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { type LanguageTables, languages } from '../strings/languages.generated';
import { I18nContextProvider } from './I18nContextProvider';

jest.mock('../strings/languages.generated', () => {
  const nothing = async () => ({});
  const japanese = async () => ({ Draw_5t0p2w__ja: { due: '期日：{day}、{amount}' } });
  return {
    languages: {
      de: {
        first: async () => ({ Draw_5t0p2w__de: { due: 'Fällig: {day}, {amount}' } }),
        more: nothing,
      },
      // The texts of later screens load after those of the first screens.
      'zh-TW': {
        first: nothing,
        more: async () => ({ 'Draw_5t0p2w__zh-TW': { due: '到期日：{day}，{amount}' } }),
      },
      ja: { first: nothing, more: jest.fn(japanese) },
    },
  };
});
const loadJapanese = jest.mocked(languages.ja?.more as () => Promise<LanguageTables>);
const drawStrings = defineStrings('Draw_5t0p2w', { due: 'Due {day}, {amount}' });

const Draw = () => {
  const [i18n] = useI18n(drawStrings);
  const { formatCurrency } = useCurrency();
  const day = i18n.formatDate(new Date('2026-03-05T02:00Z'), { month: 'long', day: 'numeric' });
  const amount = formatCurrency({ value: '1234.5', currency: 'USD', form: 'short' });
  return <Text>{i18n.translate('due', { day, amount })}</Text>;
};

afterEach(() => act(() => deviceSimulator.reset()));

test('texts, dates and amounts change with the phone’s settings while the app runs', async () => {
  deviceSimulator.locales.set(['en-US']);
  deviceSimulator.timeZone.set('Europe/London');
  render(<Draw />, { wrapper: I18nContextProvider });
  screen.getByText('Due March 5, $1,234.50');

  act(() => deviceSimulator.timeZone.set('America/New_York'));
  screen.getByText('Due March 4, $1,234.50');

  act(() => deviceSimulator.locales.set(['de-AT', 'en-US']));
  await screen.findByText('Fällig: 4. März, $ 1.234,50');

  act(() => deviceSimulator.locales.set(['zh-Hant-HK']));
  await screen.findByText('到期日：3月4日，$1,234.50');
});

test('the app is in English until the texts of its language can be loaded', async () => {
  const error = jest.spyOn(Observability.logger, 'error');
  const gone = () => Promise.reject(new Error('gone'));
  loadJapanese.mockImplementationOnce(gone).mockImplementationOnce(gone);
  deviceSimulator.locales.set(['ja-JP']);
  render(<Draw />, { wrapper: I18nContextProvider });
  await screen.findByText(/^Due /);
  expect(error).toHaveBeenCalledWith(expect.objectContaining({ message: 'i18n error' }));

  deviceSimulator.appState.set('background');
  await act(async () => deviceSimulator.appState.set('active'));
  screen.getByText(/^Due /);

  deviceSimulator.network.set('off');
  deviceSimulator.network.set('on');
  await screen.findByText(/^期日：/);
});
