import { act, renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { type IdentityContextValue, signOutTasks, VendrixIdentityContext } from '#core/account';
import {
  type BankAnswer,
  isNavigationBlocked,
  onNavigationBlockChange,
  type Payment,
  useSubmission,
  useUnreadResult,
} from '.';

let mockBusiness: string | undefined = 'harbor';
jest.mock('#core/business', () => ({ useRootBusinessPublicUuid: () => mockBusiness }));

let person = 'owner';
const Identity = ({ children }: PropsWithChildren) => (
  <VendrixIdentityContext
    value={{ account: { userInfo: { sub: person } } } as IdentityContextValue}
  >
    {children}
  </VendrixIdentityContext>
);
const openForm = () => renderHook(useSubmission, { wrapper: Identity });
type Form = ReturnType<typeof openForm>;

const signOut = () =>
  Promise.all(signOutTasks().map((task) => task.run({ deleteSensitiveData: true })));
afterEach(() => {
  jest.restoreAllMocks();
  mockBusiness = 'harbor';
  person = 'owner';
});

let amount = 950;
/** A new amount each time, so that tests don't share payments. */
const aTransfer = () => ({ from: 'main', to: 'landlord', amount: ++amount });

const answers = {
  done: { status: 'done', made: {} },
  refused: { status: 'refused', userErrors: [{ message: 'No' }] },
  unclear: { status: 'unclear', userErrors: [] },
} satisfies Record<string, BankAnswer>;

/** Presses Send, in a new form if none is given, and returns the idempotency key that the bank got. */
async function send(
  transfer: object,
  statuses: (keyof typeof answers)[],
  form = openForm(),
  expected = statuses.at(-1),
) {
  const keys: string[] = [];
  const shown: string[] = [];
  await act(() =>
    form.result.current.pay(
      transfer,
      async ({ idempotencyKey }) => answers[statuses[keys.push(idempotencyKey) - 1] ?? 'unclear'],
      ({ status }) => shown.push(status),
    ),
  );
  const [key] = keys;
  expect(keys).toEqual(statuses.map(() => key));
  expect(shown).toEqual([expected]);
  return key;
}

test('a payment keeps its idempotency key until the user has read its success', async () => {
  const transfer = aTransfer();
  const form = openForm();
  const refused = await send(transfer, ['refused'], form);
  await act(async () => form.unmount());
  // The network may have sent it twice, and the refusal was the answer to the second request.
  const lost = await send(transfer, ['unclear', 'unclear']);
  expect(lost).toBe(refused);

  // A request before the refusal may have moved the money.
  expect(await send(transfer, ['refused', 'unclear'])).toBe(lost);
  expect(await send(transfer, ['unclear', 'refused'], undefined, 'unclear')).toBe(lost);
  const confirmation = await renderHook(useUnreadResult);
  expect(await send(transfer, ['unclear', 'done'])).toBe(lost);
  // The user closes the confirmation.
  await confirmation.unmount();
  expect(await send(transfer, ['done'])).not.toBe(lost);
});

/** Presses Send at a bank that repeats its refusal of one key. Returns the results that were shown. */
async function sendAnew(transfer: object, refused: string | undefined, form: Form) {
  const shown: string[] = [];
  await act(() =>
    form.result.current.pay(
      transfer,
      async ({ idempotencyKey }) => answers[idempotencyKey === refused ? 'refused' : 'done'],
      ({ status }) => shown.push(status),
    ),
  );
  return shown;
}

describe.each([
  ['in the same form', false],
  ['in forms of its own', true],
])('where the bank repeats refusals, a payment %s', (_where, isInNextForm) => {
  const next = async (form: Form) => {
    if (!isInNextForm) return form;
    await act(async () => form.unmount());
    return openForm();
  };

  test('is made after a refusal', async () => {
    const transfer = aTransfer();
    const form = openForm();
    const refused = await send(transfer, ['refused'], form);
    expect(await sendAnew(transfer, refused, await next(form))).toEqual(['done']);
  });

  test('is made an hour after an answer got lost, and not before: that request may have succeeded', async () => {
    const transfer = aTransfer();
    let form = openForm();
    const lost = await send(transfer, ['unclear', 'unclear'], form);
    for (const status of ['unclear', 'unclear', 'done']) {
      const now = Date.now();
      jest.spyOn(Date, 'now').mockReturnValue(now + 25 * 60_000);
      form = await next(form);
      expect(await sendAnew(transfer, lost, form)).toEqual([status]);
    }
  });
});

test('a second refusal may hide a success, too, so the same key is sent again', async () => {
  const transfer = aTransfer();
  const first = openForm();
  const refused = await send(transfer, ['refused'], first);
  await act(async () => first.unmount());
  expect(await send(transfer, ['refused', 'done'])).toBe(refused);
});

test('nothing is sent if the user was signed out since the press', async () => {
  const ask = jest.fn();
  const form = openForm();
  await act(async () => {
    const paying = form.result.current.pay(aTransfer(), ask, () => {});
    await signOut();
    await paying;
  });
  expect(ask).not.toHaveBeenCalled();
});

test('a success that arrives after its form has closed is shown by the next form', async () => {
  const transfer = aTransfer();
  const form = openForm();
  let answer = (_answer: BankAnswer) => {};
  let paying: Promise<unknown> | undefined;
  const key = await new Promise<string>((resolve) => {
    const ask = ({ idempotencyKey }: Payment) => {
      resolve(idempotencyKey);
      return new Promise<BankAnswer>((onAnswer) => {
        answer = onAnswer;
      });
    };
    act(() => {
      paying = form.result.current.pay(transfer, ask, (_answer, isFormOpen) => isFormOpen);
    });
  });
  // A crash has unmounted the whole app.
  await act(async () => form.unmount());
  await act(async () => {
    answer(answers.done);
    await paying;
  });
  expect(await send(transfer, ['done'])).toBe(key);
});

const anHourPasses = () => jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 3_600_000);
test.each<[string, 'the same' | 'a new', (form: Form) => unknown]>([
  ['the logout', 'the same', signOut],
  ['the closing of a form that was open for an hour', 'the same', closeAfterAnHour],
  ['an hour without its form', 'a new', (form) => [form.unmount(), anHourPasses()]],
  ['a switch to another business', 'a new', () => (mockBusiness = 'bakery')],
  ["another person's login", 'a new', () => (person = 'guest')],
])('after %s the same inputs are %s payment', async (_event, which, happen) => {
  const transfer = aTransfer();
  const form = openForm();
  const lost = await send(transfer, ['unclear', 'unclear'], form);
  await happen(form);
  const next = await send(transfer, ['unclear', 'unclear']);
  expect(next === lost ? 'the same' : 'a new').toBe(which);
});
async function closeAfterAnHour(form: Form) {
  anHourPasses();
  await act(async () => form.unmount());
}

test('a form that stays open keeps its payment for more than an hour', async () => {
  const transfer = aTransfer();
  const form = openForm();
  const lost = await send(transfer, ['unclear', 'unclear'], form);
  expect(form.result.current.isUnanswered(transfer)).toBe(true);
  anHourPasses();
  expect(await send(transfer, ['done'], form)).toBe(lost);
  expect(form.result.current.isUnanswered(transfer)).toBe(false);
});

test('a payment stays the same while access to the business is refused', async () => {
  const transfer = aTransfer();
  const form = openForm();
  const lost = await send(transfer, ['unclear', 'unclear'], form);
  mockBusiness = undefined;
  await act(async () => form.rerender({}));
  expect(await send(transfer, ['done'], form)).toBe(lost);
});

test('a payment without a shown result is not retried after a logout, and keeps its key', async () => {
  const transfer = aTransfer();
  const pay = async (status: 'done' | 'unclear') => {
    const keys: string[] = [];
    const ask = async ({ idempotencyKey }: Payment) => {
      keys.push(idempotencyKey);
      await signOut();
      return answers[status];
    };
    const form = openForm();
    await act(() => form.result.current.pay(transfer, ask, () => {}));
    return keys;
  };
  const first = await pay('unclear');
  expect(first).toHaveLength(1);
  expect(await pay('done')).toEqual(first);
  expect(await send(transfer, ['done'])).toBe(first[0]);
});

/** A payment of which the bank has a list. `happened` has the keys that were sent and the results shown. */
function listedPayment(list: object[] | 'closed', form: Form, inputs = aTransfer()) {
  const before = list === 'closed' ? [] : [...list];
  const happened: unknown[] = [];
  const known = { list, listWithNextAnswer: list };
  const press = (status: keyof typeof answers = 'unclear') =>
    act(() =>
      form.result.current.pay(
        inputs,
        async ({ idempotencyKey }) => {
          happened.push(idempotencyKey);
          known.list = known.listWithNextAnswer;
          return answers[status];
        },
        (answer) => happened.push(answer.status === 'done' ? answer.made : answer.status),
        {
          async find() {
            if (known.list === 'closed') throw new Error('cut');
            return known.list.find((one) => !before.includes(one));
          },
          lastsUntilRead: true,
        },
      ),
    );
  return { inputs, known, press, happened };
}

test('an unanswered payment is found in the list, shown as done, and not sent again', async () => {
  const form = openForm();
  const draw = { amount: 5000 };
  const { known, press, happened } = listedPayment([{ amount: 100 }], form);
  await press();
  expect(happened).toEqual([expect.any(String), happened[0], 'unclear']);

  happened.length = 0;
  known.list = [draw];
  await press('done');
  expect(happened).toEqual([draw]);
});

test('a refusal is checked against the list if an earlier attempt is unanswered', async () => {
  const draw = { amount: 5000 };
  const { known, press, happened } = listedPayment([], openForm());
  await press();
  happened.length = 0;
  // The bank was slow.
  known.listWithNextAnswer = [draw];
  await press('refused');
  expect(happened).toEqual([expect.any(String), draw]);
});

test('a payment that lasts until it is read can be repeated after an hour only once the list lacks it', async () => {
  const first = listedPayment('closed', openForm());
  await first.press();
  anHourPasses();
  const second = listedPayment('closed', openForm(), first.inputs);
  await second.press();
  expect(second.happened).toEqual(['unclear']);

  const third = listedPayment([], openForm(), first.inputs);
  await third.press('done');
  expect(third.happened).toEqual([expect.any(String), answers.done.made]);
  expect(third.happened[0]).not.toBe(first.happened[0]);
});

test('a payment that may have succeeded gets a new key only once the bank’s list has been read and lacks it', async () => {
  const { known, press, happened } = listedPayment('closed', openForm());
  await press();
  for (const _again of [1, 2]) await press('refused');
  anHourPasses();
  await press('refused');
  const keys = () => new Set(happened.filter((one) => !(`${one}` in answers)));
  expect(keys().size).toBe(1);
  // Once the list lacks it, a new key needn't wait for an hour.
  jest.restoreAllMocks();
  known.list = [];
  await press('refused');
  expect(keys().size).toBe(2);
});

test('navigation is blocked until the confirmation of a payment has been closed', async () => {
  const form = openForm();
  await send(aTransfer(), ['refused'], form);
  expect(isNavigationBlocked()).toBe(false);
  await send(aTransfer(), ['done'], form);
  expect(isNavigationBlocked()).toBe(true);
  form.unmount();
  expect(isNavigationBlocked()).toBe(false);

  // Its form was closed while the bank's list was still being read.
  const closed = openForm();
  closed.unmount();
  await send(aTransfer(), ['done'], closed);
  expect(isNavigationBlocked()).toBe(false);
});

test.each<[string, (form: Form) => unknown]>([
  ['its form is open', (form) => form.unmount()],
  ['ten seconds', () => jest.advanceTimersByTime(10_000)],
])(
  'a submission that moves no money blocks navigation no longer than %s',
  async (_time, happen) => {
    jest.useFakeTimers();
    const form = openForm();
    act(() => void form.result.current.submit(() => new Promise(() => {})));
    expect(isNavigationBlocked()).toBe(true);
    act(() => void happen(form));
    expect(isNavigationBlocked()).toBe(false);
    jest.useRealTimers();
  },
);

test.each([
  ['the outcome “done”', 'done'],
  ['an answer with that status', answers.done],
])('a second press sends nothing, not even after %s', async (_, success) => {
  const { result: form } = openForm();
  const changes: boolean[] = [];
  const unsubscribe = onNavigationBlockChange(() => changes.push(isNavigationBlocked()));
  const sent: string[] = [];
  let answer = (_outcome: string | object) => {};
  const press = (name: string) =>
    form.current.submit(() => {
      sent.push(name);
      return new Promise<string | object>((resolve) => {
        answer = resolve;
      });
    });

  // Both presses come before React has rendered.
  let first: Promise<unknown> | undefined;
  act(() => {
    first = press('first');
    void press('second');
  });
  expect(form.current.isSubmitting).toBe(true);
  await act(async () => {
    answer(success);
    await first;
  });
  expect(form.current.isSubmitting).toBe(false);
  await act(async () => void (await press('after the success')));
  expect(sent).toEqual(['first']);

  expect(changes).toEqual([true, false]);
  unsubscribe();
});
