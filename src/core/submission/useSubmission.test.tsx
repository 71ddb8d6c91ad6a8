import { act, renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { type IdentityContextValue, signOutTasks, VendrixIdentityContext } from '#core/account';
import { isSubmitting, type Outcome, onSubmittingChange, useSubmission } from '.';

let mockBusiness = 'harbor';
jest.mock('#core/business', () => ({ useRootBusinessPublicUuid: () => mockBusiness }));

let person = 'owner';
const Identity = ({ children }: PropsWithChildren) => (
  <VendrixIdentityContext
    value={{ account: { userInfo: { sub: person } } } as IdentityContextValue}
  >
    {children}
  </VendrixIdentityContext>
);
const openForm = () => renderHook(useSubmission, { wrapper: Identity }).result;

const signOut = () => Promise.all(signOutTasks().map((task) => task.run()));
beforeEach(signOut);
afterEach(() => {
  jest.restoreAllMocks();
  mockBusiness = 'harbor';
  person = 'owner';
});

const transfer = { from: 'main', to: 'landlord', amount: '950' };

/** Opens the form anew, sends, and gives the key that the bank saw. */
async function send(outcome: Outcome | Error, inputs = transfer, form = openForm()) {
  let key = '';
  await act(() =>
    form.current
      .pay(inputs, async ({ idempotencyKey }) => {
        key = idempotencyKey;
        if (outcome instanceof Error) throw outcome;
        return outcome;
      })
      .catch((error) => {
        if (error !== outcome) throw error;
      }),
  );
  return key;
}

test('a payment keeps its key until the bank has said yes or no', async () => {
  const lost = await send(new Error('Network request failed'));
  expect(lost).not.toBe('');
  expect(await send('unknown')).toBe(lost);
  const other = await send('unknown', { ...transfer, amount: '951' });
  expect(other).not.toBe(lost);
  expect(await send('refused')).toBe(lost);

  const second = await send('done');
  expect(second).not.toBe(lost);
  expect(await send('done')).not.toBe(second);
  expect(await send('done', { ...transfer, amount: '951' })).toBe(other);
});

test.each<[string, () => unknown]>([
  ['an hour', () => jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 3_600_000)],
  ['the logout', signOut],
  ['a switch to another business', () => (mockBusiness = 'bakery')],
  ["another person's login", () => (person = 'guest')],
])('%s makes the same inputs a new payment', async (_name, happen) => {
  const lost = await send('unknown');
  await happen();
  expect(await send('unknown')).not.toBe(lost);
});

test('a second press sends nothing, neither on the way nor after a success', async () => {
  const form = openForm();
  const heard: boolean[] = [];
  const end = onSubmittingChange(() => heard.push(isSubmitting()));
  const sent: string[] = [];
  let answer = (_outcome: Outcome) => {};
  const press = (name: string) =>
    form.current.submit(() => {
      sent.push(name);
      return new Promise<Outcome>((resolve) => {
        answer = resolve;
      });
    });

  // Both before React has drawn anything.
  let first: Promise<unknown> | undefined;
  act(() => {
    first = press('first');
    void press('second');
  });
  expect(form.current.isSubmitting).toBe(true);
  await act(async () => {
    answer('done');
    await first;
  });
  expect(form.current.isSubmitting).toBe(false);
  await act(async () => void (await press('after the success')));
  expect(sent).toEqual(['first']);

  form.current.startAfresh();
  await act(async () => {
    first = press('another one');
    answer('refused');
    await first;
  });
  await act(async () => {
    first = press('once more');
    answer('refused');
    await first;
  });
  expect(sent).toEqual(['first', 'another one', 'once more']);
  expect(heard).toEqual([true, false, true, false, true, false]);
  end();
});
