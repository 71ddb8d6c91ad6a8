import { deviceSimulator } from '@ledgora/platform';
import { fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { openInApp } from '#testing';

const button = (name: string | RegExp) => screen.findByRole('button', { name });
const press = async (name: string | RegExp) => fireEvent.press(await button(name));

async function type(keys: string) {
  for (const key of keys) await fireEvent.press(screen.getByLabelText(key, { exact: true }));
}
const amount = () => screen.getByTestId('move-money-content-amount-display');

async function choose(row: string, account: RegExp) {
  await press(row);
  await press(account);
  await waitFor(() => expect(screen.queryByRole('button', { name: row })).toBeNull());
}

test.each([
  ['transfer', '24318', undefined],
  ['transfer', '24319', "Transfer can't exceed available balance"],
  ['add', '5000', undefined],
  ['add', '5001', "Transfer can't exceed daily limit"],
] as const)('%s %s dollars: %s', async (initialAction, dollars, problem) => {
  await openInApp('MoveMoneySheet', { initialAction });
  await screen.findByText('Main');
  if (initialAction === 'add') await choose('From, Select account', /First Coast/);
  else await choose('To, Select destination', /First Coast/);
  await type(dollars);

  const banner = screen.queryByTestId('move-money-error-banner');
  if (problem) expect(within(banner as never).getByText(problem)).toBeOnTheScreen();
  else expect(banner).toBeNull();
  expect(await button('Review')).toHaveProp('aria-disabled', !!problem);
});
