import { readFileSync } from 'node:fs';
import { buildSchema, graphql } from 'graphql';

const schema = buildSchema(readFileSync('src/api/schema.graphql', 'utf8'));

const dollars = (amount: string) => ({ amount, currencyCode: 'USD' });

export const anAccount = (id: string, nickname: string | null) => ({
  id,
  nickname,
  bankAccountAccessorId: `a${id}`,
  primary: nickname === null,
  salesTaxAccount: false,
  accountNumberLastDigits: '4821',
  routingNumberLastDigits: '0021',
  balance: { available: dollars('12840.55') },
  pendingIncomingAmountV2: dollars('0.00'),
  cardCreationEligibility: { eligible: true },
  inboundTransfers: { nodes: [] },
  pendingCheckDeposits: { nodes: [] },
  transactionFeedV3: pageOf,
});

const aTransaction = (index: number) => ({
  id: `t${index}`,
  gid: `gid://vendrix/Transaction/${index}`,
  financialAccountId: 'gid://vendrix/BankAccount/1',
  amount: dollars(`${index}.25`),
  date: '2026-12-20T09:15:02Z',
  status: 'POSTED',
  display: {
    title: `Harbor Roasters ${index}`,
    transactionLabelType: 'CARD_PURCHASE',
    counterpartyName: 'Harbor Roasters',
    direction: 'OUTBOUND',
    category: 'CARD_PURCHASE',
    merchantCategoryCode: '5812',
  },
  metadata: { __typename: 'TransferMetadata', transferMethod: 'ACH', linkedTransactions: [] },
});

const transactions = Array.from({ length: 60 }, (_, index) => aTransaction(index));

function pageOf({ first = 20, after, description = '' }: Record<string, any>) {
  const found = transactions.filter(({ display }) => display.title.includes(description));
  const start = after ? found.findIndex(({ id }) => id === after) + 1 : 0;
  const nodes = found.slice(start, start + first);
  return {
    edges: nodes.map((node) => ({ cursor: node.id, node })),
    pageInfo: { endCursor: nodes.at(-1)?.id, hasNextPage: start + first < found.length },
  };
}

/** A business with three accounts and 60 transactions, on the schema that the servers share. */
export const sampleBusiness = {
  id: '42',
  publicUuid: 'b-1',
  ownerId: '7',
  cardsDisabled: false,
  currentApyRate: { apyRate: '0.0345', accurateAsOf: '2026-12-20T00:00:00Z' },
  bankAccounts: [anAccount('1', null), anAccount('2', 'Taxes'), anAccount('3', 'Payroll')],
  userCardHolder: { id: '9', name: 'Mara Lindqvist', bankingCards: [] },
  transactionFeedV3: pageOf,
};

export interface AskedOperation {
  operationName: string;
  query: string;
  variables: Record<string, unknown>;
}

/** Answers as the bank would; what the caller gives stands in place of the sample's fields. */
export async function askSampleBank(operation: AskedOperation, business: object = {}) {
  const { data, errors } = await graphql({
    schema,
    source: operation.query,
    rootValue: { business: { ...sampleBusiness, ...business } },
    variableValues: operation.variables,
    operationName: operation.operationName,
  });
  return { data, errors: errors?.map((error) => error.toJSON()) };
}
