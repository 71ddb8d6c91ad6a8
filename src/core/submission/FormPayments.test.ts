import { deviceSimulator, keyStore } from '@ledgora/platform';
import { createDice } from '../../testing/dice';
import type { BankAnswer } from './askBank';
import { FormPayments } from './FormPayments';
import { OpenPayments, type Payment } from './openPayments';
import { endPresence } from './presence';
import { holdUpUnread } from './reading';

const MINUTE = 60_000;
const RENTS = 3;
const no: BankAnswer = { status: 'refused', userErrors: [{ message: 'No' }] };
const silence: BankAnswer = { status: 'unclear', userErrors: [] };

beforeEach(async () => keyStore.multiRemove(await keyStore.getAllKeys()));
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
  deviceSimulator.reset();
});

test('a form that has been closed begins no payment of its own', async () => {
  const payments = new OpenPayments();
  const keys: string[] = [];
  const payAndClose = () => {
    const form = new FormPayments(payments);
    const ask = async ({ idempotencyKey }: Payment) => {
      keys.push(idempotencyKey);
      form.close();
      return no;
    };
    return form.pay('rent', ask, () => {});
  };
  await payAndClose();
  await payAndClose();
  expect(keys).toEqual([keys[0], keys[0]]);
});

test('a no that people still read when the app ends is a no to the next start', async () => {
  let refused: string | undefined;
  /** Some banks repeat their no for as long as they know the key. */
  const ask = async ({ idempotencyKey }: Payment): Promise<BankAnswer> => {
    refused ??= idempotencyKey;
    return idempotencyKey === refused ? no : { status: 'done', made: {} };
  };
  await new Promise<void>((onTold) => {
    const stand = () => new Promise(() => onTold());
    void new FormPayments(new OpenPayments()).pay('rent', ask, stand);
  });
  const next = new FormPayments(new OpenPayments());
  expect(await next.pay('rent', ask, () => {})).toBe('done');
});

const turnedAway: BankAnswer = { ...silence, isTurnedAway: true };
test.each([
  ['turned away, as before', turnedAway, turnedAway, true],
  ['refused, after they were turned away', turnedAway, no, true],
  ['turned away, after an answer got lost', silence, turnedAway, false],
  ['refused, after an answer got lost', silence, no, false],
])('whoever is %s hears of all that they have sent', async (_story, first, second, isHarmless) => {
  const told: unknown[] = [];
  // The app ends in between.
  for (const answer of [first, second])
    await new FormPayments(new OpenPayments()).pay(
      'rent',
      async () => answer,
      (answer) => void told.push(answer),
    );
  expect(told).toMatchObject([{}, { status: 'unclear', isTurnedAway: isHarmless }]);
});

test('a yes that nobody has read lasts until the list is read, however late that is', async () => {
  const lookup = { find: () => Promise.reject(new Error('cut')), lastsUntilRead: true };
  const keys: string[] = [];
  const ask = async ({ idempotencyKey }: Payment): Promise<BankAnswer> => {
    keys.push(idempotencyKey);
    return { status: 'done', made: {} };
  };
  await new Promise<void>((onTold) => {
    const stand = () => new Promise(() => onTold());
    void new FormPayments(new OpenPayments()).pay('card', ask, stand, lookup);
  });
  const later = Date.now() + 120 * MINUTE;
  jest.spyOn(Date, 'now').mockReturnValue(later);
  const next = new FormPayments(new OpenPayments());
  expect(await next.pay('card', ask, () => {}, lookup)).toBe('unclear');
  expect(keys).toHaveLength(1);
});

test('an order is looked for after each press, or else lasts until it is, however late that is', async () => {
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
    return silence;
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
  // The network may have sent it twice by itself, and the list may show its card only later.
  ['was refused a moment ago', no],
])('an order that %s is the same one, however long ago it was tried first', async (_what, last) => {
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
  await press(form, silence);

  const clock = jest.spyOn(Date, 'now').mockReturnValue(firstTriedAt + 59 * MINUTE);
  void press(form, last);
  await new Promise(setImmediate);
  form.close();
  clock.mockReturnValue(firstTriedAt + 61 * MINUTE);
  list.isCut = false;
  await press(new FormPayments(payments), silence);
  expect(keys).toEqual(Array(5).fill(keys[0]));
});

test('a late no to a closed form says nothing of what the next one has sent', async () => {
  const payments = new OpenPayments();
  let refuse = () => {};
  const closed = new FormPayments(payments);
  const late = closed.pay(
    'rent',
    () => new Promise((resolve) => (refuse = () => resolve(no))),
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
  expect((await payments.open('rent')).silences).toHaveLength(1);
});

test('what is corrected to a payment that nobody has heard of is that payment', async () => {
  const earlier = new OpenPayments();
  const unheard = await earlier.open('rent');
  await earlier.begin(unheard);
  const keys: string[] = [];
  const ask = async ({ idempotencyKey }: Payment) => {
    keys.push(idempotencyKey);
    return no;
  };
  const form = new FormPayments(new OpenPayments());
  await form.pay('slip', ask, () => {});
  await form.correct('slip', 'rent');
  await form.pay('rent', ask, () => {});
  expect(keys).toEqual([expect.any(String), unheard.idempotencyKey]);
});

test('a form begins another payment once people have read of theirs in the same form above it', async () => {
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
  await press(below, silence);
  await press(above, { status: 'done', made: {} });
  const closeConfirmation = holdUpUnread();
  closeConfirmation();
  await new Promise(setImmediate);
  await press(below, { status: 'done', made: {} });
  const [first, second, third, next] = keys;
  expect([second, third]).toEqual([first, first]);
  expect(next).not.toBe(first);
});

/**
 * A merchant who pays the same rent three times, one after the other, and tries each until they have read
 * that it was paid. Meanwhile anything happens to the requests, the form and the phone.
 */
async function payRents(seed: number) {
  const pick = createDice(seed);
  const story: unknown[] = [`seed ${seed}`];
  let now = 1.8e12;
  jest.spyOn(Date, 'now').mockImplementation(() => now);
  await keyStore.multiRemove(await keyStore.getAllKeys());

  /** The keys of the payments that were carried out. */
  const books = new Set<string>();
  let paid = 0;
  /** Some banks repeat their no for as long as they know the key. */
  const repeatsNoes = pick([true, false]);
  const refused = new Set<string>();
  /** While a limit is used up, the bank says no before it looks at the key. */
  let limitedUntil = 0;
  /** The network's second request was refused: behind a no nobody looks for what the first has made. */
  let isBehindNo = false;
  /** Some things, such as cards, stand in a list, if only one or two presses later. */
  const listed = new Set<string>();
  let earlierBooks: readonly string[] = [];
  const list = {
    async find({ idempotencyKey }: Payment) {
      const isCut = pick([true, false]);
      story.push(isCut ? 'list cut' : 'list read');
      if (isCut) throw new Error('cut');
      return listed.has(idempotencyKey) ? idempotencyKey : undefined;
    },
    lastsUntilRead: true,
  };
  const lookup = pick([undefined, list]);
  let payments = new OpenPayments();
  let form = new FormPayments(payments);
  /** Answers that come when their form has been closed. */
  const late: (() => void)[] = [];
  let closeConfirmation = () => {};

  const happenings = {
    nothing() {},
    pause: () => (now += 9 * MINUTE),
    clockIsSetBack: () => (now -= 2 * MINUTE),
    closeForm() {
      form.close();
      form = new FormPayments(payments);
    },
    /** Also a kick-out, whose dialog covers everything, and Android taking the screens down. */
    signOut() {
      endPresence();
      closeConfirmation();
      happenings.closeForm();
    },
    restart() {
      jest.clearAllTimers();
      deviceSimulator.appState.reset();
      endPresence();
      late.length = 0;
      payments = new OpenPayments();
      form = new FormPayments(payments);
    },
    lateAnswers() {
      for (const answer of late.splice(0)) answer();
    },
  };
  function happen(names: readonly (keyof typeof happenings)[]) {
    const name = pick(names);
    story.push(name);
    happenings[name]();
  }

  async function pass(ms: number) {
    jest.advanceTimersByTime(ms);
    await new Promise(setImmediate);
  }
  /** A confirmation stands until it is closed, or is taken away. Whether the merchant has read it. */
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

  /** One press of "Send", until somebody hears of it or the form has gone. Whether a confirmation stands. */
  function press() {
    const pressed = { form, payments };
    /** The bank never says no twice in a row about something that it has done. */
    let hasSaidNo = false;
    return new Promise<boolean>((resolve, reject) => {
      function make(key: string): BankAnswer {
        if (now < limitedUntil || refused.has(key)) return no;
        books.add(key);
        return { status: 'done', made: key };
      }
      function refuse(key: string) {
        hasSaidNo = true;
        if (books.has(key)) return make(key);
        if (repeatsNoes) refused.add(key);
        return no;
      }
      const fates = {
        made: make,
        refused: refuse,
        requestLost: () => silence,
        answerLost: (key: string) => make(key) && silence,
        answerLostAndLimitUsedUp(key: string) {
          if (!books.has(key) && make(key).status === 'done') limitedUntil = now + 20 * MINUTE;
          return silence;
        },
        /** The network sends it again by itself, and hears a no to that. */
        sentTwice(key: string) {
          if (hasSaidNo || books.has(key)) return refuse(key);
          isBehindNo ||= make(key).status === 'done';
          return refuse('the second one');
        },
        givenUp: (): BankAnswer => ({ status: 'givenUp' }),
        answerTakesLong(key: string) {
          now += MINUTE;
          return make(key) && silence;
        },
        answerComesLate(key: string) {
          const answer = pick([make, refuse, fates.answerLost])(key);
          happenings.closeForm();
          resolve(false);
          return new Promise<BankAnswer>((onAnswer) => late.push(() => onAnswer(answer)));
        },
        appEnds(key: string) {
          if (pick([true, false])) make(key);
          happenings.restart();
          resolve(false);
          return new Promise<BankAnswer>(() => {});
        },
      };
      const names = Object.keys(fates) as (keyof typeof fates)[];
      async function ask({ idempotencyKey }: Payment) {
        // What an ended app would have done.
        if (pressed.payments !== payments) return new Promise<BankAnswer>(() => {});
        const fate = pick(names);
        story.push([fate, idempotencyKey.slice(0, 4)]);
        const answer = await fates[fate](idempotencyKey);
        if (pressed.form === form) happen(['nothing', 'nothing', 'closeForm', 'signOut']);
        return answer;
      }
      const tell = ({ status }: BankAnswer, isFormOpen: boolean) => {
        story.push(`${status}, ${isFormOpen ? 'told' : 'not told'}`);
        const isConfirmed = status === 'done' && isFormOpen;
        if (isConfirmed) closeConfirmation = holdUpUnread();
        resolve(isConfirmed);
        return isFormOpen;
      };
      pressed.form.pay('rent', ask, tell, lookup).catch(reject);
    });
  }

  while (paid < RENTS) {
    const isConfirmed = await press();
    // Whatever was begun is at its end, or waits for a late answer.
    await new Promise(setImmediate);
    if (isConfirmed && (await readConfirmation())) paid += 1;
    happen(Object.keys(happenings) as (keyof typeof happenings)[]);
    // What nobody has been told doesn't count as read, however long they look at the app.
    await pass(MINUTE);
    // Were it to lag while a limit is used up, nobody could tell what has been made.
    const isLagging = now >= limitedUntil && pick([true, false]);
    for (const key of isLagging ? earlierBooks : books) listed.add(key);
    earlierBooks = [...books];
    const unheard = books.size - paid;
    if (unheard < 0 || unheard > 1 || (paid === RENTS && unheard > 0))
      throw new Error(`${books.size} payments made, ${paid} told: ${story.join('; ')}`);
    isBehindNo &&= unheard > 0;
    // Whoever finds that nothing has been paid comes back later, and whoever has a list may do so anyway.
    if ((unheard === 0 || (lookup && !isBehindNo)) && pick([true, false, false])) {
      now += 60 * MINUTE;
      for (const key of books) listed.add(key);
    }
    if (story.length > 2000) throw new Error(`Never paid: ${story.join('; ')}`);
  }
}

const firstSeed = Number(process.env.SEED ?? 1);
test(`whatever happens, each payment is made once and told so (seeds from ${firstSeed})`, async () => {
  jest.useFakeTimers({ doNotFake: ['Date', 'setImmediate'] });
  for (let seed = firstSeed; seed < firstSeed + 1000; seed += 1) await payRents(seed);
});
