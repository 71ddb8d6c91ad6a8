import { readFileSync } from 'node:fs';
import path from 'node:path';
import { buildSchema, graphql } from 'graphql';
import type { Context } from 'hono';
import { cutConnection, invalidToken, type SignedIn } from '../identity/bearer';
import type { World } from '../world';

const schema = buildSchema(
  readFileSync(path.join(__dirname, '../../../../src/api/schema.graphql'), 'utf8'),
);

interface Operation {
  operationName: string;
  query: string;
  variables: Record<string, unknown>;
}

/** Runs an operation over the fields that an endpoint offers; all others stay empty. */
export async function execute({ query, variables, operationName }: Operation, rootValue: object) {
  const { data, errors } = await graphql({
    schema,
    source: query,
    rootValue,
    variableValues: variables,
    operationName,
  });
  return { data: data ?? null, ...(errors && { errors: errors.map((error) => error.toJSON()) }) };
}

const refuse = (code: string) => ({
  data: null,
  errors: [{ message: code, extensions: { code } }],
});

/**
 * What happens to every request to the bank's API before it is answered, as the person's `bank`
 * switch says; nothing when all is well.
 */
export async function misfortune(c: Context<SignedIn>, world: World) {
  const { bank, bankDelaySeconds } = world.controls(c.get('session').person);
  if (bankDelaySeconds) await new Promise((go) => setTimeout(go, bankDelaySeconds * 1000));
  switch (bank) {
    case 'ok':
    case 'partialData':
      return undefined;
    case 'invalidToken':
      return invalidToken(c);
    case 'unauthorized':
      return c.json({ errors: 'No' }, 401);
    case 'tfaEnrollment':
      return c.json({ errors: '[TFA] Two-step authentication is required' }, 401);
    case 'forbidden':
      return c.json({ errors: [{ message: 'Forbidden' }] }, 403);
    case 'noBankingAccess':
      return c.json(refuse('shop_with_no_banking_access'), 403);
    case 'missingPermission':
      return c.json(refuse('MISSING_PERMISSION'));
    case 'cut':
      return cutConnection(c);
    default:
      return c.json({ errors: [{ message: `Status ${bank}` }] }, bank);
  }
}
