import { COFFEE, encryptPin, PRINTS, ROASTERY, STUDIO, signIn } from './testing';

// Each test sends what the app sends, and then reads the list that a screen shows.

const MAIN = '7242025';
const ONLINE_CARD = '8841936';
const usd = (amount: string) => ({ amount, currencyCode: 'USD' });
const key = (idempotencyKey: string) => ({ idempotencyKey });

type Run = ReturnType<typeof signIn>['run'];
type Found = Record<string, any>;

/** Runs a mutation that must succeed, and returns its answer. */
async function mutate(run: Run, name: string, variables: object, business?: string) {
  const { data } = await run(name, variables, business);
  const [answer] = Object.values<Found>(data);
  expect([name, answer?.userErrors]).toEqual([name, []]);
  return answer as Found;
}
const refusalOf = async (run: Run, name: string, variables: object, business?: string) => {
  const { data } = await run(name, variables, business);
  return Object.values<Found>(data)[0]?.userErrors[0]?.field?.join('.') ?? 'nothing';
};
const businessOf = async (run: Run, query: string, variables: object = {}, business?: string) =>
  (await run(query, variables, business)).data.business as Found;
const centsOf = ({ amount }: Found) => Math.round(Number(amount) * 100);
/** The balance of the first account. */
const balanceOf = async (run: Run, business?: string) => {
  const [main] = (await businessOf(run, 'GetWalletV3', {}, business)).bankAccounts;
  return centsOf(main.balance.available);
};

test('a card is locked and unlocked; an ordered one is listed, comes by mail and is activated', async () => {
  const { happen, run } = signIn();
  const cards = async () =>
    (await businessOf(run, 'GetCardsList')).userCardHolder.bankingCards as Found[];
  const statusOf = async (id: string) => (await cards()).find((card) => card.id === id)?.status;

  await mutate(run, 'BankingLockCard', { cardId: ONLINE_CARD });
  expect(await statusOf(ONLINE_CARD)).toBe('locked');
  await mutate(run, 'BankingUnlockCard', { cardId: ONLINE_CARD });
  expect(await statusOf(ONLINE_CARD)).toBe('active');

  const { latestShippingAddress } = (await businessOf(run, 'GetCardsList')).userCardHolder;
  const { __typename, ...deliveryAddress } = latestShippingAddress;
  const input = {
    ...key('card'),
    fundingSource: { bankAccountId: MAIN },
    kind: 'physical',
    cardHolderId: '5108',
    deliveryAddress,
  };
  const before = (await cards()).length;
  const { card } = await mutate(run, 'OrderCard', { input });
  await mutate(run, 'OrderCard', { input });
  expect(await cards()).toHaveLength(before + 1);

  const delivery = async () => (await cards()).find(({ id }) => id === card.id)?.deliveryDetails;
  expect(await delivery()).toMatchObject({ status: 'pending' });
  happen('shipCards');
  expect(await delivery()).toMatchObject({ status: 'shipped' });
  happen('deliverCards');
  expect(await delivery()).toMatchObject({ status: 'delivered' });

  const facts = { cardId: card.id, last4: card.last4, clientMutationId: 'activate' };
  const activate = 'BankingSetCardPinAndActivate';
  expect(await refusalOf(run, activate, { ...facts, pin: 'a.b.c.d.e' })).toBe('input.pin');
  await mutate(run, activate, { ...facts, pin: await encryptPin('0042') });
  expect(await statusOf(card.id)).toBe('active');
});

test('a recipient and their payment methods are listed once, change, and go', async () => {
  const { run } = signIn();
  const names = async () =>
    (await businessOf(run, 'RecipientsScreen')).transferRecipients.map(({ name }: Found) => name);
  const person = { name: 'Ada Pruitt', recipientType: 'INDIVIDUAL' };

  const create = { input: { ...person, clientMutationId: 'ada' } };
  const { transferRecipient } = await mutate(run, 'CreateTransferRecipient', create);
  await mutate(run, 'CreateTransferRecipient', create);
  expect((await names()).filter((name: string) => name === 'Ada Pruitt')).toHaveLength(1);

  const transferRecipientId = transferRecipient.id;
  const methods = async () => {
    const variables = { recipientId: transferRecipientId };
    const { transferRecipient } = await businessOf(run, 'EditRecipientScreen', variables);
    return transferRecipient.deliveryMethods.map(({ accountNumberLast4, kind }: Found) =>
      [kind, accountNumberLast4].join(' '),
    );
  };
  const account = {
    accountNumber: '20081146',
    routingNumber: '129000020',
    countryCode: 'US',
    currency: 'USD',
  };
  const ach = { ...account, transferRecipientId, kind: 'US_ACH', clientMutationId: 'ach' };
  const { transferDeliveryMethod: method } = await mutate(run, 'CreateTransferDeliveryMethod', {
    input: ach,
  });
  await mutate(run, 'CreateTransferDeliveryMethod', { input: ach });
  expect(await methods()).toEqual(['US_ACH 1146']);

  const wire = { ...account, transferDeliveryMethodId: method.id, kind: 'US_DOMESTIC_WIRE' };
  const address = { address1: '1 Wharf', city: ' ', province: 'ME', zip: '04101', country: 'US' };
  const update = 'UpdateTransferDeliveryMethod';
  expect(await refusalOf(run, update, { input: wire })).toBe('input.address.address1');
  expect(await refusalOf(run, update, { input: { ...wire, address } })).toBe('input.address.city');
  await mutate(run, update, { input: { ...wire, address: { ...address, city: 'Portland' } } });
  expect(await methods()).toEqual(['US_DOMESTIC_WIRE 1146']);

  const transferDeliveryMethodIds = [method.id];
  await mutate(run, 'DeleteTransferDeliveryMethods', { transferDeliveryMethodIds });
  expect(await methods()).toEqual([]);
  await mutate(run, 'DeleteTransferRecipient', { transferRecipientId });
  expect(await names()).not.toContain('Ada Pruitt');
});

test('an account that is connected again replaces the old one', async () => {
  const { run } = signIn();
  const link = await mutate(run, 'InitiatePlaidRelinkConnection', {
    ...key('relink'),
    replacedExternalAccountId: '9105',
  });
  await mutate(run, 'ConnectExternalAccount', {
    externalAccountId: link.externalAccountId,
    publicToken: 'public',
    institutionId: 'ins_1',
    institutionName: 'Casco Savings',
    accountName: 'Checking',
    externalAccountNumberMask: '0385',
  });
  const { externalAccounts } = await businessOf(run, 'LinkedAccountsScreen');
  expect(
    externalAccounts
      .filter(({ institutionName }: Found) => institutionName === 'Casco Savings')
      .map(({ accountNumberLastDigits, status }: Found) => [accountNumberLastDigits, status]),
  ).toEqual([
    ['0384', 'removed'],
    ['0385', 'active'],
  ]);
});

test('fetched money counts once it has arrived, and not when the other bank refuses it', async () => {
  const { happen, run } = signIn();
  happen('settleTransfers');
  const before = await balanceOf(run);
  const fetch = (amount: string) =>
    mutate(run, 'InboundTransfer', {
      input: {
        ...key(amount),
        externalAccountId: '9104',
        bankAccountId: MAIN,
        agreedToDebitMandate: true,
        amount: usd(amount),
        description: 'Savings',
      },
    });
  const pending = async () =>
    (await businessOf(run, 'GetWalletV3')).bankAccounts[0].pendingInboundTransfers.nodes.length;

  await fetch('500');
  expect([await balanceOf(run), await pending()]).toEqual([before, 1]);
  happen('settleTransfers');
  expect([await balanceOf(run), await pending()]).toEqual([before + 500_00, 0]);

  await fetch('70');
  happen('returnTransfer');
  expect([await balanceOf(run), await pending()]).toEqual([before + 500_00, 0]);
});

test('a wire abroad is booked as one, and comes back as a transfer of its own', async () => {
  const { happen, run } = signIn();
  const before = await balanceOf(run);
  const input = {
    ...key('abroad'),
    bankAccountId: MAIN,
    payeeId: '9405',
    payeeType: 'transfer_delivery_method',
    amount: usd('200'),
    description: 'Green coffee',
  };
  const { originatedTransfer } = await mutate(run, 'OutboundTransfer', { input });
  happen('returnTransfer');
  expect(await balanceOf(run)).toBe(before - 30_00);

  const variables = { bankAccountId: MAIN, transactionGid: originatedTransfer.id };
  const { bankAccount } = await businessOf(run, 'GetTransactionV3', variables);
  const { metadata } = bankAccount.transactionV3;
  expect(metadata.transferMethod).toBe('INTERNATIONAL_WIRE');
  expect(metadata.linkedTransactions.map(({ relation }: Found) => relation)).toEqual([
    'WIRE_TRANSFER_FEE',
    'REVERSED_BY',
  ]);
});

test('a check that could not be read is sent again: one transaction, counted once', async () => {
  const { happen, registerPhone, run, service, upload } = signIn();
  await registerPhone('maras');
  happen('clearChecks');
  const photo = new TextEncoder().encode('a photo');
  const images = async () => ({
    frontImageId: (await upload(photo)).id,
    backImageId: (await upload(photo)).id,
  });
  const check = { bankAccountId: MAIN, amount: usd('3000'), description: 'Pier 9 Catering' };
  const leftToday = async () =>
    (
      await businessOf(run, 'GetMoveMoneyForm', { includeTransferRecipients: false })
    ).transferLimits.find(({ transferType }: Found) => transferType === 'check_deposit')
      .remainingAmount.amount;
  const checks = async () =>
    (await businessOf(run, 'SearchTimelineV3', { description: 'pier 9' })).transactionFeedV3.edges
      .map(({ node }: Found) => node)
      .map(({ id, amount, metadata }: Found) => [id, amount.amount, metadata.checkStatus]);

  const { id: foreign } = await signIn('solo@harbor.example', service).upload(photo, photo, STUDIO);
  const stolen = { ...check, ...key('stolen'), ...(await images()), frontImageId: foreign };
  expect(await refusalOf(run, 'CreateCheckDeposit', { input: stolen })).toBe('input.frontImageId');

  const before = await checks();
  const { checkDeposit } = await mutate(run, 'CreateCheckDeposit', {
    input: { ...check, ...key('first'), ...(await images()) },
  });
  const left = await leftToday();
  happen('askForNewPhotos');
  expect(service.world.push.sent.at(-1)?.message.data).toMatchObject({
    type: 'check_deposit_action_required',
    shopDomain: 'harbor-coffee.shops.ledgora.localhost',
    businessId: COFFEE,
  });
  const [asked] = await checks();
  expect(asked).toEqual([expect.any(String), '3000.00', 'REQUIRES_USER_ACTION']);

  await mutate(run, 'UpdateCheckDeposit', {
    input: {
      ...check,
      ...key('second'),
      ...(await images()),
      amount: usd('3100'),
      checkDepositId: checkDeposit.id,
    },
  });
  expect(await checks()).toEqual([[asked?.[0], '3100.00', 'PROCESSING'], ...before]);
  expect(Number(await leftToday())).toBe(Number(left) - 100);
});

test('an accepted offer can be drawn on; the money arrives once', async () => {
  const { change, happen, run } = signIn();
  const credit = async (query = 'FundaraLineAccountOverview') =>
    (await run(query, {}, ROASTERY)).data.toravelAccount as Found;
  const offer = await credit('FundaraLineAcceptanceFlowState');
  expect(offer).toMatchObject({
    status: 'proposal',
    lendingPartners: { loan: 'WebBank' },
    agreementDetails: { pdfUrl: expect.stringContaining('agreements') },
  });

  const accept = () => run('ActivateFundaraLineAccount', { input: {} }, ROASTERY);
  change({ creditIdentityCheck: 'passedAndUnknown' });
  expect((await accept()).data.activateAccount.userErrors).toHaveLength(1);
  expect((await credit()).status).toBe('proposal');
  change({ creditIdentityCheck: 'passed' });
  await accept();
  expect((await credit()).status).toBe('active');

  const available = async () => centsOf((await credit()).availableBalance);
  const [before, balance] = [await available(), await balanceOf(run, ROASTERY)];
  const { bankAccounts } = (await run('FundaraLineWithdrawAvailableInfo', {}, ROASTERY)).data;
  expect(bankAccounts[0].bankAccountIdentifier).toBe('2209');
  const input = {
    ...key('draw'),
    amount: usd('1500'),
    apr: '0.1740',
    destinationId: bankAccounts[0].id,
    kind: 'APR',
    name: 'Draw, Dec 23',
    remittanceRate: '0.12',
  };
  await mutate(run, 'FundaraLineCreateDrawRequest', { input }, ROASTERY);
  await mutate(run, 'FundaraLineCreateDrawRequest', { input }, ROASTERY);
  expect([await available(), await balanceOf(run, ROASTERY)]).toEqual([before - 1500_00, balance]);
  happen('payDraws', ROASTERY);
  happen('payDraws', ROASTERY);
  expect([await available(), await balanceOf(run, ROASTERY)]).toEqual([
    before - 1500_00,
    balance + 1500_00,
  ]);
  happen('repayDraws', ROASTERY);
  expect(await available()).toBe(before);
});

test('a setting is kept, and decides whether news comes to the phone', async () => {
  const { happen, registerPhone, run, service } = signIn();
  await registerPhone('maras');
  const type = 'card_purchase_declined_spending_limit';
  const set = (pushMobile: boolean) =>
    mutate(run, 'UpdateNotificationSetting', { type, pushMobile, clientMutationId: 'x' });
  const kept = async () =>
    (await businessOf(run, 'ValtrioNotificationSettings')).notificationSettings.find(
      (setting: Found) => setting.type === type,
    ).pushMobile;

  await set(false);
  happen('declinePurchase');
  expect([await kept(), service.world.push.sent.length]).toEqual([false, 0]);
  await set(true);
  happen('declinePurchase');
  expect(await kept()).toBe(true);
  expect(service.world.push.sent[0]?.message.data.cardId).toBeTruthy();
});

test('a disputed purchase gets a new card and, when it is won, its money back', async () => {
  const { happen, run } = signIn();
  const newest = async () =>
    (await businessOf(run, 'GetCardsList')).userCardHolder.bankingCards[0] as Found;
  const before = await balanceOf(run);
  happen('postPurchases');
  expect(happen('disputePurchase')).toBe(1);
  expect(await newest()).toMatchObject({ status: 'inactive', replacementFor: { id: '8841207' } });
  const { userCardHolder } = await businessOf(run, 'GetCardV3', { cardId: '8841207' });
  // The app names the carrier.
  expect(userCardHolder.bankingCard.replacedBy.deliveryDetails.carrier).toBe('usps');

  happen('submitDisputes');
  happen('winDisputes');
  const { edges } = (await businessOf(run, 'GetTimelineV3')).transactionFeedV3;
  const [{ node }] = edges;
  expect(node).toMatchObject({
    display: { category: 'REVERSAL' },
    metadata: { linkedTransactions: [{ relation: 'DISPUTED_TRANSACTION' }] },
  });
  expect(await balanceOf(run)).toBe(before + centsOf(node.amount));
});

test('a disabled feature is shown as disabled, and refused', async () => {
  const { change, run } = signIn();
  const fetch = {
    externalAccountId: '9104',
    bankAccountId: MAIN,
    agreedToDebitMandate: true,
    amount: usd('20'),
    description: 'Savings',
  };
  const attempt = async (name: string) => {
    const { data } = await run('InboundTransfer', { input: { ...fetch, ...key(name) } });
    return data.createOriginatedInboundTransfer.userErrors.length;
  };
  const scope = async () => {
    const { features, riskRestrictions } = await businessOf(run, 'GetBusinessScope');
    return [features[0].status, riskRestrictions.length, await attempt(String(Math.random()))];
  };
  expect(await scope()).toEqual(['enabled', 0, 0]);
  change({ ACH_PULL_TRANSACTION: 'disabled' });
  expect(await scope()).toEqual(['disabled', 0, 1]);
  change({ ACH_PULL_TRANSACTION: 'enabled', verification: 'pending' });
  expect(await scope()).toEqual(['enabled', 1, 1]);
  change({ verification: 'remediated' });
  expect(await scope()).toEqual(['enabled', 0, 0]);
});

test('an answer can have a user error although the change was made', async () => {
  const { change, run } = signIn();
  const before = await balanceOf(run);
  change({ operations: { IntraLedgoraTransfer: ['userErrorBesideId'] } });
  const input = {
    ...key('half'),
    sourceBankAccountId: MAIN,
    destinationBankAccountId: '7242039',
    amount: usd('10'),
    description: 'Vendrix',
  };
  const { data } = await run('IntraLedgoraTransfer', { input });
  expect(data.createIntraLedgoraTransfer).toEqual({
    originatedTransfer: { id: expect.any(String) },
    userErrors: [expect.objectContaining({ message: expect.any(String) })],
  });
  expect(await balanceOf(run)).toBe(before - 10_00);
});

test('a search finds what the rows show; a key counts for its own operation', async () => {
  const { run } = signIn();
  const search = async (description: string) =>
    (await businessOf(run, 'SearchTimelineV3', { description })).transactionFeedV3.edges.map(
      ({ node }: Found) => node.display.title,
    );
  expect(await search('fin')).toEqual([]);
  expect(new Set(await search(' rising TIDE '))).toEqual(new Set(['Rising Tide Bakery']));

  const shared = { ...key('one'), amount: usd('10'), description: 'One key' };
  const inside = { sourceBankAccountId: MAIN, destinationBankAccountId: '7242039' };
  const outside = { bankAccountId: MAIN, payeeId: '9403', payeeType: 'transfer_delivery_method' };
  const before = await balanceOf(run);
  await mutate(run, 'IntraLedgoraTransfer', { input: { ...shared, ...inside } });
  await mutate(run, 'OutboundTransfer', { input: { ...shared, ...outside } });
  expect(await balanceOf(run)).toBe(before - 20_00);
});

test('the feed names physical cards that wait for something, and no money that may never come', async () => {
  const { run } = signIn();
  const { nowFeed } = await businessOf(run, 'GetNowScreen', { checkDepositsEnabled: true }, PRINTS);
  const insights = nowFeed.find(({ creditCategories }: Found) => creditCategories);
  expect(insights.creditCategories.map(({ category }: Found) => category)).toEqual(['PAYOUTS']);
  const states = nowFeed
    .filter(({ __typename }: Found) => __typename === 'PhysicalBankingCardFeedItemV1')
    .map(({ card }: Found) => [card.status, card.expiresSoon || card.deliveryDetails?.status]);
  expect(states).toEqual(
    expect.arrayContaining([
      ['active', true],
      ['canceled', undefined],
      ['expired', undefined],
      ['inactive', 'pending'],
      ['inactive', 'shipped'],
      ['inactive', 'delivered'],
    ]),
  );
});
