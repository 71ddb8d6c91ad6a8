import { deviceSimulator, keyStore } from '@ledgora/platform';
import { createDice } from '../../testing/dice';
import type { BankAnswer } from './askBank';
import { FormPayments } from './FormPayments';
import { OpenPayments, type Payment } from './openPayments';
import { blockNavigationUntilRead } from './reading';
import { endUserSession, watchUserSession } from './userSession';

const MINUTE = 60_000;
const RENTS = 3;
const refusal: BankAnswer = { status: 'refused', userErrors: [{ message: 'No' }] };
const noAnswer: BankAnswer = { status: 'unclear', userErrors: [] };

beforeEach(async () => keyStore.multiRemove(await keyStore.getAllKeys()));
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
  deviceSimulator.reset();
});

test('a closed form doesn’t start another payment', async () => {
  const payments = new OpenPayments();
  const keys: string[] = [];
  const payAndClose = () => {
    const form = new FormPayments(payments);
    const ask = async ({ idempotencyKey }: Payment) => {
      keys.push(idempotencyKey);
      form.close();
      return refusal;
    };
    return form.pay('rent', ask, () => {});
  };
  await payAndClose();
  await payAndClose();
  expect(keys).toEqual([keys[0], keys[0]]);
});

test('a refusal counts even if the app is killed while the user reads it', async () => {
  let refused: string | undefined;
  /** Some banks repeat a refusal for as long as they know the key. */
  const ask = async ({ idempotencyKey }: Payment): Promise<BankAnswer> => {
    refused ??= idempotencyKey;
    return idempotencyKey === refused ? refusal : { status: 'done', made: {} };
  };
  await new Promise<void>((onShown) => {
    const showUntilKilled = () => new Promise(() => onShown());
    void new FormPayments(new OpenPayments()).pay('rent', ask, showUntilKilled);
  });
  const next = new FormPayments(new OpenPayments());
  expect(await next.pay('rent', ask, () => {})).toBe('done');
});

const accessDenied: BankAnswer = { ...noAnswer, isAccessDenied: true };
test.each([
  ['denied access again', accessDenied, accessDenied, true],
  ['refused, after it was denied access', accessDenied, refusal, true],
  ['denied access, after an answer got lost', noAnswer, accessDenied, false],
  ['refused, after an answer got lost', noAnswer, refusal, false],
])(
  'a payment that is %s: the result covers all its requests',
  async (_story, first, second, isHarmless) => {
    const shown: unknown[] = [];
    // The app is killed in between.
    for (const answer of [first, second])
      await new FormPayments(new OpenPayments()).pay(
        'rent',
        async () => answer,
        (answer) => void shown.push(answer),
      );
    expect(shown).toMatchObject([{}, { status: 'unclear', isAccessDenied: isHarmless }]);
  },
);

test('an order whose success was not read is not sent again while the bank’s list can’t be read, even hours later', async () => {
  const lookup = { find: () => Promise.reject(new Error('cut')), lastsUntilRead: true };
  const keys: string[] = [];
  const ask = async ({ idempotencyKey }: Payment): Promise<BankAnswer> => {
    keys.push(idempotencyKey);
    return { status: 'done', made: {} };
  };
  await new Promise<void>((onShown) => {
    const showUntilKilled = () => new Promise(() => onShown());
    void new FormPayments(new OpenPayments()).pay('card', ask, showUntilKilled, lookup);
  });
  const later = Date.now() + 120 * MINUTE;
  jest.spyOn(Date, 'now').mockReturnValue(later);
  const next = new FormPayments(new OpenPayments());
  expect(await next.pay('card', ask, () => {}, lookup)).toBe('unclear');
  expect(keys).toHaveLength(1);
});

test('an order whose answer got lost is found in the bank’s list, even hours later, and not sent again', async () => {
  const ordered: string[] = [];
  let [arrives, isCut] = [false, false];
  const lookup = {
    async find() {
      if (isCut) throw new Error('cut');
      return ordered[0];
    },
    lastsUntilRead: true,
  };
  const ask = async ({ idempotencyKey }: Payment) => {
    if (arrives) ordered.push(idempotencyKey);
    isCut = arrives;
    return noAnswer;
  };
  const payments = new OpenPayments();
  const form = new FormPayments(payments);
  await form.pay('card', ask, () => {}, lookup);
  arrives = true;
  expect(await form.pay('card', ask, () => {}, lookup)).toBe('unclear');
  form.close();

  const later = Date.now() + 120 * MINUTE;
  jest.spyOn(Date, 'now').mockReturnValue(later);
  isCut = false;
  expect(await new FormPayments(payments).pay('card', ask, () => {}, lookup)).toBe('done');
  expect(new Set(ordered).size).toBe(1);
});

test.each<[string, BankAnswer | Promise<never>]>([
  ['is still on its way', new Promise(() => {})],
  // The network may have sent it twice, and the list may show its card only later.
  ['was refused a moment ago', refusal],
])(
  'an order that %s keeps its idempotency key, even if it was first sent more than an hour ago',
  async (_what, last) => {
    const list = { isCut: true };
    const lookup = {
      find: async () => (list.isCut ? Promise.reject(new Error('cut')) : undefined),
      lastsUntilRead: true,
    };
    const payments = new OpenPayments();
    const form = new FormPayments(payments);
    const keys: string[] = [];
    const press = (on: FormPayments, answer: BankAnswer | Promise<never>) => {
      const ask = async ({ idempotencyKey }: Payment) => {
        keys.push(idempotencyKey);
        return answer;
      };
      return on.pay('card', ask, () => {}, lookup);
    };
    const firstTriedAt = Date.now();
    await press(form, noAnswer);

    const clock = jest.spyOn(Date, 'now').mockReturnValue(firstTriedAt + 59 * MINUTE);
    void press(form, last);
    await new Promise(setImmediate);
    form.close();
    clock.mockReturnValue(firstTriedAt + 61 * MINUTE);
    list.isCut = false;
    await press(new FormPayments(payments), noAnswer);
    expect(keys).toEqual(Array(5).fill(keys[0]));
  },
);

test('a late refusal in a closed form says nothing about the next form’s request', async () => {
  const payments = new OpenPayments();
  let refuse = () => {};
  const closed = new FormPayments(payments);
  const late = closed.pay(
    'rent',
    () => new Promise((resolve) => (refuse = () => resolve(refusal))),
    () => {},
  );
  closed.close();
  await new Promise(setImmediate);
  void new FormPayments(payments).pay(
    'rent',
    () => new Promise(() => {}),
    () => {},
  );
  await new Promise(setImmediate);
  refuse();
  await late;
  expect((await payments.open('rent')).unansweredAt).toHaveLength(1);
});

test('a payment that is corrected to the inputs of an unanswered one becomes that one', async () => {
  const earlier = new OpenPayments();
  const unanswered = await earlier.open('rent');
  await earlier.begin(unanswered);
  const keys: string[] = [];
  const ask = async ({ idempotencyKey }: Payment) => {
    keys.push(idempotencyKey);
    return refusal;
  };
  const form = new FormPayments(new OpenPayments());
  await form.pay('slip', ask, () => {});
  await form.correct('slip', 'rent');
  await form.pay('rent', ask, () => {});
  expect(keys).toEqual([expect.any(String), unanswered.idempotencyKey]);
});

test('a form starts another payment once the success was read in a second form above it', async () => {
  const payments = new OpenPayments();
  const [below, above] = [new FormPayments(payments), new FormPayments(payments)];
  const keys: string[] = [];
  const press = (form: FormPayments, answer: BankAnswer) => {
    const ask = async ({ idempotencyKey }: Payment) => {
      keys.push(idempotencyKey);
      return answer;
    };
    return form.pay('rent', ask, () => {});
  };
  await press(below, noAnswer);
  await press(above, { status: 'done', made: {} });
  const closeConfirmation = blockNavigationUntilRead();
  closeConfirmation();
  await new Promise(setImmediate);
  await press(below, { status: 'done', made: {} });
  const [first, second, third, next] = keys;
  expect([second, third]).toEqual([first, first]);
  expect(next).not.toBe(first);
});

test('a closed form that gets the list late sends nothing once the next payment was read', async () => {
  const payments = new OpenPayments();
  const keys: string[] = [];
  const press = (form: FormPayments, answers: BankAnswer[], find = async () => {}) => {
    const ask = async ({ idempotencyKey }: Payment): Promise<BankAnswer> => {
      keys.push(idempotencyKey);
      return answers.shift() ?? { status: 'done', made: {} };
    };
    return form.pay('rent', ask, () => {}, { find });
  };
  await press(new FormPayments(payments), [noAnswer, noAnswer]);
  const closed = new FormPayments(payments);
  let answer = () => {};
  const late = press(closed, [], () => new Promise((resolve) => (answer = resolve)));
  await new Promise(setImmediate);
  closed.close();

  const next = new FormPayments(payments);
  await press(next, [refusal]);
  expect(await press(next, [refusal, refusal])).toBe('done');
  blockNavigationUntilRead()();
  await new Promise(setImmediate);
  const sent = [...keys];
  answer();
  await late;
  expect(keys).toEqual(sent);
});

test('a closed form doesn’t repeat a lost request once the next form has paid with another key', async () => {
  const payments = new OpenPayments();
  const executed: string[] = [];
  const press = (form: FormPayments, answers: (BankAnswer | Promise<BankAnswer>)[]) => {
    const ask = async ({ idempotencyKey }: Payment): Promise<BankAnswer> => {
      const answer = answers.shift();
      if (answer) return answer;
      executed.push(idempotencyKey);
      return { status: 'done', made: {} };
    };
    return form.pay('rent', ask, () => {}, { find: async () => undefined });
  };
  await press(new FormPayments(payments), [refusal]);
  const closed = new FormPayments(payments);
  let lose = () => {};
  const late = press(closed, [new Promise((resolve) => (lose = () => resolve(noAnswer)))]);
  await new Promise(setImmediate);
  closed.close();

  expect(await press(new FormPayments(payments), [refusal, refusal])).toBe('done');
  lose();
  await late;
  expect(executed).toHaveLength(1);
});

test('an order that was cancelled is begun anew once, even if a closed form learns of it later', async () => {
  const payments = new OpenPayments();
  const cards = new Map<string, string>();
  const order = async ({ idempotencyKey }: Payment): Promise<BankAnswer<string>> => {
    const made = cards.get(idempotencyKey) ?? `card ${cards.size + 1}`;
    cards.set(idempotencyKey, made);
    return { status: 'done', made };
  };
  const lookup = {
    find: async () => undefined,
    isCancelled: (card: string) => card === 'card 1',
    lastsUntilRead: true,
  };
  const press = (form: FormPayments, isRead: boolean, ask = order) =>
    form.pay('card', ask, () => isRead, lookup);
  await press(new FormPayments(payments), false);
  const closed = new FormPayments(payments);
  let answer = () => {};
  const late = press(closed, false, async (payment) => {
    await new Promise<void>((resolve) => (answer = resolve));
    return order(payment);
  });
  await new Promise(setImmediate);
  closed.close();

  await press(new FormPayments(payments), true);
  blockNavigationUntilRead()();
  await new Promise(setImmediate);
  answer();
  // Another order would be sent now.
  await new Promise(setImmediate);
  answer();
  await late;
  expect([...cards.values()]).toEqual(['card 1', 'card 2']);
});

test('a closed form doesn’t report a cancelled order as made', async () => {
  const payments = new OpenPayments();
  const told: string[] = [];
  const press = (form: FormPayments, leave = () => {}) => {
    const ask = async (): Promise<BankAnswer> => {
      leave();
      return { status: 'done', made: 'card 1' };
    };
    const tell = ({ status }: BankAnswer) => {
      told.push(status);
      return false;
    };
    const list = { find: async () => undefined, isCancelled: () => true };
    return form.pay('card', ask, tell, list);
  };
  await press(new FormPayments(payments));
  const closed = new FormPayments(payments);
  await press(closed, () => closed.close());
  expect(told).toEqual(['done', 'unclear']);
});

/**
 * A merchant pays the same rent three times in a row, and retries each payment until they have read that it was
 * made. Meanwhile random events hit the requests, the form and the phone.
 */
async function payRents(seed: number) {
  const pick = createDice(seed);
  const story: unknown[] = [`seed ${seed}`];
  const faults: string[] = [];
  let now = 1.8e12;
  jest.spyOn(Date, 'now').mockImplementation(() => now);
  await keyStore.multiRemove(await keyStore.getAllKeys());

  /** The idempotency keys of the executed payments. */
  const books = new Set<string>();
  let paid = 0;
  /** Some banks repeat a refusal for as long as they know the key. */
  const repeatsRefusals = pick([true, false]);
  const refused = new Set<string>();
  /** While a limit is used up, the bank refuses before it looks at the key. */
  let limitedUntil = 0;
  /** The network sent a request twice, and only the refusal of the second arrived. */
  let isHiddenByRefusal = false;
  /** What the bank's list shows, which may lag by one or two presses. */
  const listed = new Set<string>();
  let earlierBooks: readonly string[] = [];
  const list = {
    async find({ idempotencyKey }: Payment) {
      const isCut = pick([true, false]);
      story.push(isCut ? 'list cut' : 'list read');
      if (isCut) throw new Error('cut');
      const found = listed.has(idempotencyKey) ? idempotencyKey : undefined;
      if (pick([true, false, false, false])) {
        story.push('but late');
        leave();
        await new Promise<void>((onAnswer) => late.push(onAnswer));
      }
      return found;
    },
    lastsUntilRead: true,
  };
  const lookup = pick([undefined, list]);
  let payments = new OpenPayments();
  let form = new FormPayments(payments);
  /** Answers that arrive after their form was closed. */
  const late: (() => void)[] = [];
  let closeConfirmation = () => {};
  /** Closes the form before its press has a result. */
  let leave = () => {};
  /** The idempotency key of the confirmation on the screen, and those that the merchant has read. */
  let confirmed = '';
  const read = new Set<string>();

  const events = {
    nothing() {},
    pause: () => (now += 9 * MINUTE),
    clockIsSetBack: () => (now -= 2 * MINUTE),
    closeForm() {
      form.close();
      form = new FormPayments(payments);
    },
    /** A kick-out, and Android destroying the screens, have the same effect. */
    signOut() {
      endUserSession();
      closeConfirmation();
      events.closeForm();
    },
    restart() {
      jest.clearAllTimers();
      deviceSimulator.appState.reset();
      endUserSession();
      late.length = 0;
      payments = new OpenPayments();
      form = new FormPayments(payments);
    },
    lateAnswers() {
      for (const answer of late.splice(0)) answer();
    },
  };
  function happen(names: readonly (keyof typeof events)[]) {
    const name = pick(names);
    story.push(name);
    events[name]();
  }

  async function pass(ms: number) {
    jest.advanceTimersByTime(ms);
    await new Promise(setImmediate);
  }
  /** Shows a confirmation until it is closed or removed. Returns whether the merchant has read it. */
  async function readConfirmation(): Promise<boolean> {
    let isRead = false;
    let msInFront = 0;
    for (let stays = pick([0, 1, 2, 3]); stays > 0; stays -= 1) {
      const [place, ms] = [pick(['active', 'background'] as const), pick([400, 999, MINUTE])];
      story.push(`${place} for ${ms} ms`);
      deviceSimulator.appState.set(place);
      await pass(ms);
      msInFront = place === 'active' ? msInFront + ms : 0;
      isRead ||= msInFront >= 1000;
    }
    if (pick([true, false])) {
      happen(['restart', 'signOut']);
      deviceSimulator.appState.set('active');
      await pass(MINUTE);
      return isRead;
    }
    story.push('closed');
    deviceSimulator.appState.set('active');
    closeConfirmation();
    return true;
  }

  /** Presses "Send", until a result is shown or the form has closed. Returns whether a confirmation is shown. */
  function press() {
    const pressed = { form, payments };
    const isSameSession = watchUserSession();
    let sent = '';
    /** The bank never refuses an executed payment twice in a row. */
    let hasRefused = false;
    return new Promise<boolean>((resolve, reject) => {
      leave = () => {
        events.closeForm();
        resolve(false);
      };
      function make(key: string): BankAnswer {
        if (now < limitedUntil || refused.has(key)) return refusal;
        books.add(key);
        return { status: 'done', made: key };
      }
      function refuse(key: string) {
        hasRefused = true;
        if (books.has(key)) return make(key);
        if (repeatsRefusals) refused.add(key);
        return refusal;
      }
      const outcomes = {
        made: make,
        refused: refuse,
        requestLost: () => noAnswer,
        accessDenied: () => accessDenied,
        answerLost: (key: string) => make(key) && noAnswer,
        answerLostAndLimitUsedUp(key: string) {
          if (!books.has(key) && make(key).status === 'done') limitedUntil = now + 20 * MINUTE;
          return noAnswer;
        },
        /** The network sends the request twice, and the second one is refused. */
        sentTwice(key: string) {
          if (hasRefused || books.has(key)) return refuse(key);
          isHiddenByRefusal ||= make(key).status === 'done';
          return refuse('the second one');
        },
        /** The same with a push code that works once. */
        sentTwiceWithOneCode(key: string) {
          isHiddenByRefusal ||= !books.has(key) && make(key).status === 'done';
          return accessDenied;
        },
        cancelled: (): BankAnswer => ({ status: 'cancelled' }),
        answerTakesLong(key: string) {
          now += MINUTE;
          return make(key) && noAnswer;
        },
        answerComesLate(key: string) {
          const answer = pick([make, refuse, outcomes.answerLost])(key);
          leave();
          return new Promise<BankAnswer>((onAnswer) => late.push(() => onAnswer(answer)));
        },
        appEnds(key: string) {
          if (pick([true, false])) make(key);
          events.restart();
          resolve(false);
          return new Promise<BankAnswer>(() => {});
        },
      };
      const names = Object.keys(outcomes) as (keyof typeof outcomes)[];
      async function ask({ idempotencyKey }: Payment) {
        // A killed app sends nothing.
        if (pressed.payments !== payments) return new Promise<BankAnswer>(() => {});
        if (!isSameSession()) faults.push('sent in the next user’s name');
        sent = idempotencyKey;
        const outcome = pick(names);
        story.push([outcome, idempotencyKey.slice(0, 4)]);
        const answer = await outcomes[outcome](idempotencyKey);
        if (pressed.form === form) happen(['nothing', 'nothing', 'closeForm', 'signOut']);
        return answer;
      }
      const tell = (answer: BankAnswer, isFormOpen: boolean) => {
        const { status } = answer;
        const isHarmless = status === 'refused' || (status === 'unclear' && answer.isAccessDenied);
        story.push(
          `${status}${isHarmless ? ' (harmless)' : ''}, ${isFormOpen ? 'shown' : 'not shown'}`,
        );
        if (isHarmless && books.size > paid && !isHiddenByRefusal)
          faults.push('nothing was said of a payment that was made');
        const key = status === 'done' ? String(answer.made) : sent;
        if (read.has(key)) faults.push('a payment was told again after its success was read');
        const isConfirmed = status === 'done' && isFormOpen;
        if (isConfirmed) {
          confirmed = key;
          closeConfirmation = blockNavigationUntilRead();
        }
        resolve(isConfirmed);
        return isFormOpen;
      };
      pressed.form.pay('rent', ask, tell, lookup).catch(reject);
    });
  }

  while (paid < RENTS) {
    const isConfirmed = await press();
    // Lets all pending work finish, except late answers.
    await new Promise(setImmediate);
    if (isConfirmed && (await readConfirmation())) {
      paid += 1;
      read.add(confirmed);
    }
    happen(Object.keys(events) as (keyof typeof events)[]);
    // A result that wasn't shown doesn't count as read, however long the app is in the foreground.
    await pass(MINUTE);
    // The list doesn't lag while a limit is used up: then the app couldn't tell what was executed.
    const isLagging = now >= limitedUntil && pick([true, false]);
    for (const key of isLagging ? earlierBooks : books) listed.add(key);
    earlierBooks = [...books];
    const unread = books.size - paid;
    if (unread < 0 || unread > 1 || (paid === RENTS && unread > 0))
      faults.push(`${books.size} payments made, ${paid} shown`);
    if (faults.length > 0) throw new Error(`${faults}: ${story.join('; ')}`);
    isHiddenByRefusal &&= unread > 0;
    // If nothing is unread, the merchant may return after more than an hour; with a list, in any case.
    if ((unread === 0 || (lookup && !isHiddenByRefusal)) && pick([true, false, false])) {
      now += 60 * MINUTE;
      for (const key of books) listed.add(key);
    }
    if (story.length > 2000) throw new Error(`Never paid: ${story.join('; ')}`);
  }
}

const firstSeed = Number(process.env.SEED ?? 1);
test(`whatever happens, each payment is executed once and its success is shown (seeds from ${firstSeed})`, async () => {
  jest.useFakeTimers({ doNotFake: ['Date', 'setImmediate'] });
  for (let seed = firstSeed; seed < firstSeed + 1000; seed += 1) await payRents(seed);
});
