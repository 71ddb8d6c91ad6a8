import {
  type GraphQLInputType,
  isEnumType,
  isInputObjectType,
  isListType,
  isNonNullType,
  type OperationDefinitionNode,
  typeFromAST,
} from 'graphql';
import { appOperations } from './appOperations';
import { sampleBooks } from './books';
import { schema } from './schema';
import { encryptPin, signIn } from './testing';

/** What a customer of the café might send, by the name of the type or of the field. */
const samples: Record<string, unknown> = {
  MoneyInput: { amount: '12.50', currencyCode: 'USD' },
  accountIds: ['7242025'],
  accountNumber: '20081146',
  agreedToDebitMandate: true,
  apr: '0.0125',
  bankAccountId: '7242025',
  cardHolderId: '5108',
  cardId: '8841936',
  destinationBankAccountId: '7242039',
  destinationId: '7242025',
  endDate: '2026-03-31',
  externalAccountId: '9104',
  first: 20,
  kind: undefined,
  last4: '9026',
  payeeId: '9401',
  payeeType: 'transfer_delivery_method',
  recipientId: '9301',
  remittanceRate: '0.12',
  replacedExternalAccountId: '9105',
  routingNumber: '129000020',
  sourceBankAccountId: '7242025',
  startDate: '2026-03-01',
  transferDeliveryMethodId: '9402',
  transferDeliveryMethodIds: ['9402'],
  transferRecipientId: '9301',
  zip: '04101',
};

function sampleOf(type: GraphQLInputType, name: string): unknown {
  if (isNonNullType(type)) return sampleOf(type.ofType, name);
  const known = samples['name' in type ? type.name : ''] ?? samples[name];
  if (known !== undefined) return known;
  if (isListType(type)) return [sampleOf(type.ofType, name)];
  if (isEnumType(type)) return type.getValues().at(-1)?.name;
  if (isInputObjectType(type))
    return Object.fromEntries(
      Object.values(type.getFields()).map((field) => [
        field.name,
        sampleOf(field.type, field.name),
      ]),
    );
  return type.toString() === 'Int' ? 1 : type.toString() === 'Boolean' ? true : name;
}

const variablesOf = ({ variableDefinitions }: OperationDefinitionNode) =>
  Object.fromEntries(
    (variableDefinitions ?? []).map(({ variable: { name }, type }) => [
      name.value,
      sampleOf(typeFromAST(schema, type as never) as GraphQLInputType, name.value),
    ]),
  );

/** In the sample books these get a user error: each needs something that isn't there yet. */
const refused = [
  'ActivateFundaraLineAccount',
  'BankingSetCardPinAndActivate',
  'BankingUnlockCard',
  'ConnectExternalAccount',
  'CreateCheckDeposit',
  'FinalizeFileUpload',
  'UpdateCheckDeposit',
];

beforeAll(async () => {
  samples.pin = await encryptPin('0042');
});

test.each(appOperations)('the bank answers $name', async ({ definition, name }) => {
  const { registerPhone, run } = signIn();
  if (name === 'CreatePushCodeChallenge') await registerPhone('deviceId');
  const { data, errors } = await run(name, variablesOf(definition));
  expect(errors).toBeUndefined();
  const [main] = Object.values<Record<string, unknown>>(data);
  expect(main).toBeTruthy();
  const userErrors = main?.userErrors as unknown[] | undefined;
  expect((userErrors ?? []).length > 0).toBe(refused.includes(name));
});

test.each(Object.keys(sampleBooks))('every query answers for %s', async (email) => {
  const { person, run, service } = signIn(email);
  const asked = appOperations.filter(
    ({ client, definition }) => definition.operation === 'query' && client !== 'admin',
  );
  for (const { ledger, publicUuid } of service.world.bank.businessesOf(person)) {
    const ask = async (name: string, variables: object) =>
      expect([
        publicUuid,
        name,
        variables,
        (await run(name, variables, publicUuid)).errors,
      ]).toEqual([publicUuid, name, variables, undefined]);
    for (const { definition, name } of asked) await ask(name, variablesOf(definition));
    for (const { accountId, id } of ledger.entries.slice(0, 200))
      await ask('GetTransactionV3', { bankAccountId: accountId, transactionGid: id });
  }
});
