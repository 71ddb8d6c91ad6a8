import { keyStore } from '@ledgora/platform';
import { createDice } from '../../testing/dice';
import type { BankAnswer } from './askBank';
import { FormPayments } from './FormPayments';
import { OpenPayments, type Payment } from './openPayments';
import { abandonSending } from './sending';

const MINUTE = 60_000;
const RENTS = 3;
const no: BankAnswer = { status: 'refused', userErrors: [{ message: 'No' }] };
const silence: BankAnswer = { status: 'unclear', userErrors: [] };

afterEach(() => jest.restoreAllMocks());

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

/**
 * A merchant who pays the same rent three times, one after the other, and tries each until they hear that
 * it was paid. Meanwhile anything happens to the requests, the form and the phone.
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
  let payments = new OpenPayments();
  let form = new FormPayments(payments);
  /** Answers that come when their form has been closed. */
  const late: (() => void)[] = [];

  const happenings = {
    nothing() {},
    pause: () => (now += 9 * MINUTE),
    clockIsSetBack: () => (now -= 2 * MINUTE),
    closeForm() {
      form.close();
      form = new FormPayments(payments);
    },
    signOut() {
      abandonSending();
      happenings.closeForm();
    },
    restart() {
      abandonSending();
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

  /** One press of "Send", until somebody hears of it or the form has gone. Whether it was told as paid. */
  function press() {
    const pressed = { form, payments };
    /** The bank never says no twice in a row about something that it has done. */
    let hasSaidNo = false;
    return new Promise<boolean>((resolve, reject) => {
      function make(key: string): BankAnswer {
        books.add(key);
        return { status: 'done', made: key };
      }
      function refuse(key: string) {
        hasSaidNo = true;
        return books.has(key) ? make(key) : no;
      }
      const fates = {
        made: make,
        refused: refuse,
        requestLost: () => silence,
        answerLost: (key: string) => make(key) && silence,
        /** The network sends it again by itself, and hears a no to that. */
        sentTwice(key: string) {
          if (hasSaidNo || books.has(key)) return refuse(key);
          make(key);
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
        story.push(`${status}, ${isFormOpen ? 'read' : 'unread'}`);
        resolve(status === 'done' && isFormOpen);
        return isFormOpen;
      };
      pressed.form.pay('rent', ask, tell).catch(reject);
    });
  }

  while (paid < RENTS) {
    if (await press()) paid += 1;
    // Whatever was begun is at its end, or waits for a late answer.
    await new Promise(setImmediate);
    happen(Object.keys(happenings) as (keyof typeof happenings)[]);
    await new Promise(setImmediate);
    const unheard = books.size - paid;
    if (unheard < 0 || unheard > 1 || (paid === RENTS && unheard > 0))
      throw new Error(`${books.size} payments made, ${paid} told: ${story.join('; ')}`);
  }
}

const firstSeed = Number(process.env.SEED ?? 1);
test(`whatever happens, each payment is made once and told so (seeds from ${firstSeed})`, async () => {
  for (let seed = firstSeed; seed < firstSeed + 1000; seed += 1) await payRents(seed);
});
