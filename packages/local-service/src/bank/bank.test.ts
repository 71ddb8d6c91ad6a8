import type { CheckDepositImage } from './api.generated';
import { sampleBooks } from './books';
import { dayOf } from './calendar';
import { statusOf } from './Ledger';
import { COFFEE, STUDIO, signIn } from './testing';

const MAIN = '7242025';
const PAYROLL = '7242039';
const coffeePath = `/banking/businesses/${COFFEE}/graphql`;
const dollars = (amount: string) => ({ amount, currencyCode: 'USD' });

const balances = `{ business {
  aggregateBankAccountsBalance { available { amount } }
  bankAccounts { id balance { available { amount } } pendingIncomingAmountV2 { amount } }
} }`;
const transfer = `mutation Transfer($input: CreateIntraLedgoraTransferInput!) {
  createIntraLedgoraTransfer(input: $input) { originatedTransfer { id } userErrors { field } }
}`;
const payment = `mutation Pay($input: CreateOriginatedTransferInput!) {
  createOriginatedTransfer(input: $input) { originatedTransfer { id } userErrors { field } }
}`;
const byWire = {
  bankAccountId: MAIN,
  payeeId: '9402',
  payeeType: 'transfer_delivery_method',
  description: 'Beans',
};

type Ask = ReturnType<typeof signIn>['ask'];
async function balancesOf(ask: Ask) {
  const { business } = (await ask(balances)).data;
  const main = business.bankAccounts.find(({ id }: { id: string }) => id === MAIN);
  return {
    total: Number(business.aggregateBankAccountsBalance.available.amount),
    main: Number(main.balance.available.amount),
    incoming: Number(main.pendingIncomingAmountV2.amount),
  };
}

test('money moves between accounts and leaves with its fee; none appears or vanishes', async () => {
  const { ask } = signIn();
  const before = await balancesOf(ask);
  await ask(transfer, {
    input: {
      sourceBankAccountId: MAIN,
      destinationBankAccountId: PAYROLL,
      amount: dollars('100.10'),
      description: 'Vendrix',
      idempotencyKey: 'inside',
    },
  });
  const moved = await balancesOf(ask);
  expect(moved.total).toBe(before.total);
  expect(moved.main).toBeCloseTo(before.main - 100.1);

  await ask(payment, { input: { ...byWire, amount: dollars('200'), idempotencyKey: 'wire' } });
  for (const amount of ['0', '-5', '1.005', '1e3', '', '24100']) {
    const input = { ...byWire, amount: dollars(amount), idempotencyKey: `try ${amount}` };
    const { createOriginatedTransfer: refused } = (await ask(payment, { input })).data;
    expect([amount, refused.userErrors]).toEqual([amount, [{ field: ['input', 'amount'] }]]);
  }
  expect((await balancesOf(ask)).total).toBeCloseTo(before.total - 210);
});

test('a payment whose answer got lost is not made again; one that was refused may be', async () => {
  const { ask, change, send } = signIn();
  const { total } = await balancesOf(ask);
  const pay = (amount: string) =>
    send('banking', coffeePath, {
      operationName: 'Pay',
      query: payment,
      variables: { input: { ...byWire, amount: dollars(amount), idempotencyKey: 'same' } },
    });

  await pay('999999');
  change({ operations: { Pay: ['answerLost'] } });
  await expect(pay('40')).rejects.toThrow();
  const { data } = await (await pay('40')).json();
  expect(data.createOriginatedTransfer.originatedTransfer.id).toBeTruthy();
  expect((await balancesOf(ask)).total).toBeCloseTo(total - 50);
});

test('payments use up the daily limit, and end there', async () => {
  const { ask } = signIn('solo@harbor.example');
  const limits = '{ business { transferLimits { remainingAmount { amount } } } }';
  const pay = async (amount: string) => {
    const input = {
      bankAccountId: '7184503',
      payeeId: '9501',
      payeeType: 'external_account',
      description: 'Savings',
      amount: dollars(amount),
      idempotencyKey: amount,
    };
    return (await ask(payment, { input }, STUDIO)).data.createOriginatedTransfer.userErrors;
  };
  const left = async () =>
    (await ask(limits, {}, STUDIO)).data.business.transferLimits[0].remainingAmount.amount;

  const before = Number(await left());
  expect(await pay('7000')).toEqual([]);
  expect(Number(await left())).toBe(before - 7000);
});

test('sensitive requests wait for one proof: a code that only the own phone gets, or a sign-in', async () => {
  const { ask, change, person, registerPhone, send, service } = signIn();
  const secret = `{ business { bankAccount(id: "${MAIN}") { sensitiveAccountDetails { accountNumber } } } }`;
  const challenge = `mutation { createPushCodeChallenge(input: { deviceId: "maras" }) { userErrors { message } } }`;
  const codesOf = ({ errors }: { errors?: { extensions: { code: string } }[] }) =>
    errors?.map(({ extensions }) => extensions.code);
  const look = async (code = '') => {
    const headers = { 'ledgora-auth-push-code': code };
    return codesOf(await (await send('banking', coffeePath, { query: secret }, headers)).json());
  };

  await registerPhone('maras');
  change({ stepUp: 'push', stepUpFor: 'sensitive' });
  expect(codesOf(await ask(balances))).toBeUndefined();
  expect(await look()).toEqual(['STALE_AUTHENTICATION', 'MISSING_PUSH_CODE']);
  await signIn('solo@harbor.example', service).ask(challenge, {}, STUDIO);
  expect(service.world.push.sent).toEqual([]);

  const message = new Promise<Record<string, string>>((resolve) =>
    service.world.push.listen('token of maras', ({ data }) => resolve(data)),
  );
  await ask(challenge);
  const { push_code: code } = await message;
  expect(await Promise.all([look(code), look(code), look(code)])).toEqual(Array(3).fill(undefined));

  change({ deviceTrusted: false });
  expect(await look(code)).toEqual(['STALE_AUTHENTICATION', 'MISSING_PUSH_CODE']);
  change({ stepUp: 'mfa' });
  expect(await look()).toEqual(['STALE_AUTHENTICATION', 'MULTI_FACTOR_AUTH_NEEDED']);
  person.proof = 'signIn';
  expect(await look()).toBeUndefined();
});

test("another person's business can't be opened", async () => {
  const { ask, send } = signIn('solo@harbor.example');
  const query = '{ business { id } }';
  const denied = await Promise.all([
    send('banking', coffeePath, { query }),
    send('banking', '/drovanne/graphql', { query }, { 'x-business-uuid': COFFEE }),
    send('harbor-coffee.shops', '/admin/banking/graphql', { query }),
    send('harbor-coffee.shops', '/admin/api/2026-07/graphql', { query: '{ shop { id } }' }),
  ]);
  expect(denied.map(({ status }) => status)).toEqual([403, 403, 403, 403]);
  const account = `{ business { bankAccount(id: "${MAIN}") { id } } }`;
  expect((await ask(account, {}, STUDIO)).data.business.bankAccount).toBeNull();
});

test('a check is added by two photos that arrive whole, and counts once it has cleared', async () => {
  const { ask, happen, service, upload } = signIn();
  happen('clearChecks');
  const open = (address: string, init?: RequestInit) =>
    service.fetch(new Request(address.replace('https:', 'http:'), init));
  const photo = new TextEncoder().encode('a photo of a check');
  const deposit = (frontImageId: string, backImageId: string) =>
    ask(
      `mutation ($input: CreateCheckDepositInput!) { createCheckDeposit(input: $input) {
        checkDeposit { id } userErrors { field } } }`,
      {
        input: {
          bankAccountId: MAIN,
          amount: dollars('75'),
          description: 'Catering',
          frontImageId,
          backImageId,
          idempotencyKey: backImageId,
        },
      },
    );

  const [front, back, broken] = [
    await upload(photo),
    await upload(photo),
    await upload(photo, photo.slice(1)),
  ];
  expect([front.status, back.status, broken.status]).toEqual([204, 204, 403]);
  const before = await balancesOf(ask);
  const refused = await deposit(front.id, broken.id);
  expect(refused.data.createCheckDeposit.userErrors[0].field).toEqual(['input', 'backImageId']);
  const link = await deposit(front.id, back.linkId);
  expect(link.data.createCheckDeposit.userErrors[0].field).toEqual(['input', 'backImageId']);
  await deposit(front.id, back.id);
  expect(await balancesOf(ask)).toEqual({ ...before, incoming: before.incoming + 75 });

  const { data } = await ask(`{ business { transactionFeedV3(first: 1) { edges { node {
    display { title } metadata { ... on CheckDepositMetadata { checkDeposit { frontImage { smallUrl } } } }
  } } } } }`);
  const { node } = data.business.transactionFeedV3.edges[0];
  expect(node.display.title).toBe('Catering');
  const address: string = node.metadata.checkDeposit.frontImage.smallUrl;
  expect(await (await open(address)).text()).toBe('a photo of a check');
  expect((await open(address.replace(/key=./, 'key='))).status).toBe(404);

  // The check isn't credited until new photos are sent.
  happen('askForNewPhotos');
  expect(await balancesOf(ask)).toEqual(before);
});

test('a test can make single requests fail', async () => {
  const { change, send } = signIn();
  const ask = async (operationName: string) =>
    (
      await send('banking', coffeePath, {
        operationName,
        query: `query ${operationName} { business { id } }`,
      })
    ).status;
  change({ operations: { Wallet: [503, 'ok', 500] } });
  expect([await ask('Wallet'), await ask('Timeline')]).toEqual([503, 200]);
  expect([await ask('Wallet'), await ask('Wallet'), await ask('Wallet')]).toEqual([200, 500, 200]);
  expect(change({ operations: { Wallet: ['no such thing' as 'ok'] } })).toContain('operations');
});

test.each([
  ['a field that the bank doesn’t have', '{ business { label } }', 'Cannot query field "label"'],
  [
    'what a question lacks',
    '($id: ID!) { business { bankAccount(id: $id) { id } } }',
    'Variable "$id"',
  ],
])('the terminal names %s', async (_fault, question, message) => {
  const written = jest.spyOn(console, 'error').mockImplementation();
  const query = `query Labels${question}`;
  await signIn().send('banking', coffeePath, { operationName: 'Labels', query });
  expect(written.mock.calls.join()).toContain(`Labels: ${message}`);
  written.mockRestore();
});

// The type checker complains here as soon as an answer may forget a field.
// @ts-expect-error
void ({ originalUrl: 'check.png' } satisfies CheckDepositImage);

test('the books add up, whatever day it is', () => {
  jest.useFakeTimers();
  const onTheirWay = new Map<string, number>();
  for (let day = 0; day < 62; day++) {
    jest.setSystemTime(Date.UTC(2026, 10, 1 + day, (day * 5) % 24, 3));
    for (const write of Object.values(sampleBooks).flat()) {
      const { name, ledger } = write();
      const inside = ledger.entries.filter(({ direction }) => direction === 'INTERNAL');
      expect(inside.reduce((sum, { cents }) => sum + cents, 0)).toBe(0);
      expect(ledger.entries.every(({ date }) => date.getTime() <= Date.now())).toBe(true);
      const coming = ledger.entries.filter((one) => one.cents > 0 && statusOf(one) === 'PENDING');
      const sum = coming.reduce((sum, { cents }) => sum + cents, 0);
      expect([name, sum]).toEqual([name, onTheirWay.get(name) ?? sum]);
      onTheirWay.set(name, sum);
      for (const { id } of ledger.accounts) {
        const days = ledger.history([id], dayOf(new Date(Date.now() - 1e10)), dayOf(new Date()));
        expect(days.at(-1)?.cents).toBe(ledger.balance([id]));
        const lowest = Math.min(...days.map(({ cents }) => cents));
        expect(`${name} ${id} ${dayOf(new Date())}: ${Math.min(lowest, 0)}`).toMatch(/: 0$/);
      }
    }
  }
  jest.useRealTimers();
});
