import type { Context } from 'hono';
import { type Controls, nextFault } from '../controls';
import { type Fault, SLOW_MS } from '../faults';
import { cutConnection, invalidToken, type SignedIn } from '../identity/bearer';
import type { World } from '../world';
import { type RootFields, readOperation, run } from './execute';
import { refusal } from './Phones';
import { doubtsAbout } from './proofs';

type Offer = (c: Context<SignedIn>, controls: Controls) => RootFields | undefined;

const userErrors = [
  { code: null, field: null, message: 'We couldn’t do this right now. Try again later.' },
];

/** Answers every field with a refusal. */
const refuseAll = (fields: RootFields): RootFields =>
  Object.fromEntries(Object.keys(fields).map((name) => [name, { userErrors }]));

/**
 * One address of the bank's API. It runs operations over the fields that `offer` returns for a
 * request, or forbids them if it returns none. The person's controls are applied first.
 */
export const endpoint =
  (world: World, offer: Offer, harmlessHere: readonly Fault[] = []) =>
  async (c: Context<SignedIn>): Promise<Response> => {
    const operation = readOperation(await c.req.json());
    const { person } = c.get('session');
    const controls = world.controls(person);
    const next = nextFault(controls, operation.name);
    const fault = harmlessHere.includes(next) ? 'ok' : next;
    const delay = controls.bankDelaySeconds * 1000 + (fault === 'slow' ? SLOW_MS : 0);
    if (delay > 0) await new Promise((go) => setTimeout(go, delay));

    switch (fault) {
      case 'invalidToken':
        return invalidToken(c);
      case 'unauthorized':
        return c.json({ errors: 'No' }, 401);
      case 'tfaEnrollment':
        return c.json({ errors: '[TFA] Two-step authentication is required' }, 401);
      case 'forbidden':
        return c.json({ errors: [{ message: 'Forbidden' }] }, 403);
      case 'noBankingAccess':
        return c.json({ data: null, errors: [refusal('shop_with_no_banking_access')] }, 403);
      case 'missingPermission':
        return c.json({ data: null, errors: [refusal('MISSING_PERMISSION')] });
      case 'cut':
        return cutConnection(c);
      case 402:
      case 500:
      case 503:
        return c.json({ errors: [{ message: `Status ${fault}` }] }, fault);
    }

    const fields = offer(c, controls);
    if (!fields) return c.json({ errors: [{ message: 'Forbidden' }] }, 403);
    const pushCode = c.req.header('ledgora-auth-push-code');
    const errors = doubtsAbout(person, operation, controls, world.bank.phones, pushCode);
    if (errors) return c.json({ data: null, errors });

    const answer = await run(operation, fault === 'userError' ? refuseAll(fields) : fields);
    // The bank has made the change, although the answer has an error.
    if (fault === 'userErrorBesideId')
      for (const payload of Object.values(answer.data ?? {}))
        Object.assign(payload ?? {}, { userErrors });
    if (fault === 'answerLost') return cutConnection(c);
    if (fault === 'partialData')
      return c.json({ ...answer, errors: [{ message: 'A part of this could not be loaded' }] });
    return c.json(answer);
  };
