import { disputability } from '../bank/answers/transactions';
import { isCardPayment } from '../bank/days/disputes';
import { signIn } from '../bank/testing';
import { samplePassword } from '../people';
import { createService } from '../service';

const identity = 'http://identity.ledgora.localhost';
const admin = 'http://admin.ledgora.localhost';

/** A browser as far as these pages need one: it keeps cookies and follows where it is led. */
function openBrowser(service = createService()) {
  const cookies = new Map<string, string>();
  async function go(
    url: string,
    form?: Record<string, string>,
  ): Promise<{ url: string; status: number; text: string }> {
    const { host } = new URL(url);
    const answer = await service.fetch(
      new Request(url, {
        method: form ? 'POST' : 'GET',
        headers: { accept: 'text/html', cookie: cookies.get(host) ?? '' },
        body: form && new URLSearchParams(form),
      }),
    );
    const cookie = answer.headers.get('set-cookie');
    if (cookie) cookies.set(host, cookie.split(';')[0] ?? '');
    const text = await answer.text();
    const next = answer.headers.get('location') ?? /location\.replace\("(.+?)"\)/.exec(text)?.[1];
    return next ? go(next) : { url, status: answer.status, text };
  }
  return { go, service };
}

const signInAs = (email: string) => ({ email, password: samplePassword });
const linked = `${admin}/store/harbor-coffee/vendrix-ledgora/account`;

test('outside the app an admin page asks for a login, and opens only for its owner', async () => {
  const { go } = openBrowser();
  const login = await go(linked);
  expect(login.url).toMatch(`${identity}/login?redirect=`);
  expect((await go(login.url, { email: 'owner@harbor.example', password: 'guessed' })).status).toBe(
    401,
  );
  expect(await go(login.url, signInAs('owner@harbor.example'))).toMatchObject({
    url: linked,
    status: 200,
  });
  expect(await go(linked)).toMatchObject({ url: linked, status: 200 });

  const { go: other } = openBrowser();
  const refused = await other((await other(linked)).url, signInAs('solo@harbor.example'));
  expect(refused).toMatchObject({ url: linked, status: 404 });
});

test('a sign-in leads to pages of the admin and nowhere else', async () => {
  const { go } = openBrowser();
  for (const redirect of [
    '',
    '/store',
    'https://evil.example/',
    'http://admin.ledgora.localhost.evil.example/',
    'javascript:alert(1)',
  ])
    expect([
      redirect,
      (await go(`${identity}/login?redirect=${encodeURIComponent(redirect)}`)).status,
    ]).toEqual([redirect, 400]);
  expect((await go(`${admin}/login/return?code=guessed`)).status).toBe(400);
});

test('only its owner can reactivate an inactive store', async () => {
  const { go, service } = openBrowser();
  const page = `${admin}/store/harbor-pop-up/access_account`;
  expect(await go((await go(page)).url, signInAs('solo@harbor.example'))).toMatchObject({
    status: 404,
  });
  const other = openBrowser(service);
  const { text } = await other.go((await other.go(page)).url, signInAs('owner@harbor.example'));
  expect(text).toContain('is inactive');
  await other.go(page, {});
  const [group] = service.world.person('owner@harbor.example')?.organizations ?? [];
  expect(group?.stores?.map(({ status }) => status)).toEqual(['ACTIVE', 'ACTIVE', 'ACTIVE']);
  // Where the app then leads to set up banking.
  expect(await other.go(`${admin}/store/harbor-pop-up`)).toMatchObject({ status: 200 });
});

test('what is done on an admin page shows in the app', async () => {
  const { go, service } = openBrowser();
  const { ask, change } = signIn('owner@harbor.example', service);
  change({ verification: 'active' });
  const prints = async () =>
    (
      await ask(
        `{ business {
          userCardHolder { bankingCards { id kind status replacementFor { id } } }
          riskRestrictions { status }
          nowFeed(version: V1) { __typename }
          transactionFeedV3(first: 50) { edges { node {
            amount { amount } metadata { ... on DepositMetadataV2 { depositGid } } } } }
        } }`,
        undefined,
        '2b90d6f3-e471-4c0e-9d35-af8816c7520e',
      )
    ).data.business;
  const before = await prints();
  const cardOf = ({ userCardHolder }: typeof before, isMeant: (card: any) => boolean) =>
    userCardHolder.bankingCards.find(isMeant);
  const lost = cardOf(before, ({ kind, status }) => kind === 'physical' && status === 'active').id;
  const idle = cardOf(before, ({ kind, status }) => kind === 'virtual' && status === 'inactive').id;
  expect(before.nowFeed).toContainEqual({ __typename: 'RemediationFeedItemV1' });

  const store = `${admin}/store/lindqvist-prints`;
  await go((await go(`${store}/vendrix-ledgora/account`)).url, signInAs('owner@harbor.example'));
  await go(`${store}/finance/cards/${lost}/replace`, { reason: 'lost' });
  await go(`${store}/finance/cards/${idle}/activate`, {});
  await go(`${store}/vendrix-ledgora/account`, { document: 'Passport', number: '1' });
  await go(`${store}/vendrix-ledgora/profile-assessment/remediation`, { owner: 'M', share: '100' });

  const after = await prints();
  expect(cardOf(after, ({ id }) => id === lost).status).toBe('canceled');
  expect(cardOf(after, (card) => card.replacementFor?.id === lost).status).toBe('inactive');
  expect(cardOf(after, ({ id }) => id === idle).status).toBe('active');
  expect(after.riskRestrictions).toEqual([{ status: 'PENDING_REMEDIATION' }]);
  expect(after.nowFeed).not.toContainEqual({ __typename: 'RemediationFeedItemV1' });

  const { node } = after.transactionFeedV3.edges.find(
    (edge: any) => edge.node.metadata?.depositGid,
  );
  const payout = node.metadata.depositGid.split('/').at(-1);
  const { text } = await go(`${store}/payments/payouts/${payout}`);
  expect(text.replaceAll(',', '')).toContain(`$${node.amount.amount}`);
});

test.each([
  ['complete', ['unsubmitted', 0], 'transactionDisputeComplete'],
  ['withCard', ['unsubmitted', 1], 'transactionDisputeComplete'],
  ['noCard', ['unsubmitted', 0], 'transactionDisputePartialFailure'],
  ['onlyCard', [undefined, 1], 'transactionDisputePartialFailure'],
])(
  'a dispute that ends with "%s" changes the books and tells the app',
  async (outcome, books, operation) => {
    const { go, service } = openBrowser();
    const person = service.world.person('owner@harbor.example');
    const business = person && service.world.bank.businessesOf(person)[0];
    const entry = business?.ledger.entries
      .filter(isCardPayment)
      .find((entry) => disputability(entry) === 'disputable');
    if (!entry) throw new Error('There is nothing to dispute');
    const page = `${admin}/store/harbor-coffee/ledgora/account/${entry.accountId}/transaction/${entry.id}/dispute`;
    await go((await go(page)).url, signInAs('owner@harbor.example'));

    const { text } = await go(page, { outcome });
    expect(text).toContain(operation);
    // The answer gets lost, and the form is sent again.
    expect((await go(page, { outcome })).text).toContain('transactionDispute');
    const replacements = business?.cards.filter(
      ({ replacementForId }) => replacementForId === entry.details.cardId,
    );
    expect([entry.details.dispute?.steps[0]?.status, replacements?.length]).toEqual(books);
  },
);
