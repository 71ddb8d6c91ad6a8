import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import {
  type DefinitionNode,
  type GraphQLInputType,
  isEnumType,
  isInputObjectType,
  isListType,
  isNonNullType,
  type OperationDefinitionNode,
  parse,
  print,
  typeFromAST,
  visit,
} from 'graphql';
import { schema } from './execute';
import { COFFEE, signIn } from './testing';

const folder = path.join(__dirname, '../../../../src/api');
const definitions = readdirSync(folder, { recursive: true })
  .map(String)
  .filter((file) => file.endsWith('.graphql') && file !== 'schema.graphql')
  .flatMap((file) =>
    parse(readFileSync(path.join(folder, file), 'utf8')).definitions.map((definition) => ({
      client: path.dirname(file),
      definition,
    })),
  );
const nameOf = (definition: DefinitionNode) =>
  'name' in definition ? definition.name?.value : undefined;

/** An operation's text with all the fragments that it spreads. */
function textOf(operation: DefinitionNode): string {
  const parts = new Set([operation]);
  for (const part of parts)
    visit(part, {
      FragmentSpread({ name }) {
        const found = definitions.find(({ definition }) => nameOf(definition) === name.value);
        if (found) parts.add(found.definition);
      },
    });
  return [...parts].map(print).join('\n');
}

/** What a customer of the café might send, by the name of the type or of the field. */
const samples: Record<string, unknown> = {
  MoneyInput: { amount: '12.50', currencyCode: 'USD' },
  accountIds: ['7242025'],
  accountNumber: '20081146',
  agreedToDebitMandate: true,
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
  pin: 'a.b.c.d.e',
  recipientId: '9301',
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

const addresses: Record<string, [host: string, path: string]> = {
  admin: ['harbor-coffee.shops', '/admin/api/2026-07/graphql'],
  banking: ['banking', `/banking/businesses/${COFFEE}/graphql`],
  bankingDrovanneProxy: ['banking', '/drovanne/graphql'],
  bankingPublic: ['banking', '/banking/graphql'],
};

/** These need something to have happened before, and say so. */
const refused = [
  'ActivateFundaraLineAccount',
  'BankingSetCardPinAndActivate',
  'BankingUnlockCard',
  'ConnectExternalAccount',
  'CreateCheckDeposit',
  'FinalizeFileUpload',
  'UpdateCheckDeposit',
];

const operations = definitions.flatMap(({ client, definition }) =>
  definition.kind === 'OperationDefinition'
    ? { client, definition, name: nameOf(definition) ?? '' }
    : [],
);

test.each(operations)('the bank answers $name', async ({ client, definition, name }) => {
  const { send, registerPhone } = signIn();
  const [host, path] = addresses[client] ?? ['', ''];
  if (name === 'CreatePushCodeChallenge') await registerPhone('deviceId');
  const answer = await send(
    host,
    path,
    { operationName: name, query: textOf(definition), variables: variablesOf(definition) },
    { 'x-business-uuid': COFFEE },
  );
  const { data, errors } = await answer.json();
  expect(errors).toBeUndefined();
  const [main] = Object.values<Record<string, unknown>>(data);
  expect(main).toBeTruthy();
  const userErrors = main?.userErrors as unknown[] | undefined;
  expect((userErrors ?? []).length > 0).toBe(refused.includes(name));
});
