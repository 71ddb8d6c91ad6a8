import { Hono } from 'hono';
import { execute, misfortune } from '../bank/graphql';
import { resolveBusiness } from '../bank/resolveBusiness';
import type { Host } from '../host';
import { bearer, type SignedIn } from '../identity/bearer';

/** The banking service: what a person can reach there, and each business by itself. */
export const host: Host = {
  name: 'banking.ledgora.localhost',
  create({ world }) {
    const { bank } = world;
    return new Hono<SignedIn>()
      .get('/public/mobile_client_min_version', (c) =>
        c.json({ android: world.minimumVersion, ios: world.minimumVersion }),
      )
      .use('*', bearer(world))
      .post('/banking/graphql', async (c) => {
        const { person } = c.get('session');
        const controls = world.controls(person);
        // Which businesses there are can be read even where one of them has been closed off.
        const closedOff = controls.bank === 402 || controls.bank === 'noBankingAccess';
        const refusal = closedOff ? undefined : await misfortune(c, world);
        if (refusal) return refusal;
        // Addressed by their public names, which is what the app builds the next address from.
        const nodes = bank.businessesOf(person).map((business) => ({
          ...resolveBusiness(business, controls),
          id: business.publicUuid,
        }));
        const businesses = {
          edges: nodes.map((node) => ({ cursor: node.id, node })),
          pageInfo: { hasNextPage: false, endCursor: nodes.at(-1)?.id },
        };
        return c.json(await execute(await c.req.json(), { businesses }));
      })
      .post('/banking/businesses/:uuid/graphql', async (c) => {
        const refusal = await misfortune(c, world);
        if (refusal) return refusal;
        const session = c.get('session');
        const uuid = c.req.param('uuid');
        const business = bank
          .businessesOf(session.person)
          .find(({ publicUuid }) => publicUuid === uuid);
        if (!business) return c.json({ errors: [{ message: 'Forbidden' }] }, 403);
        return c.json(
          await world.answerForBusiness(
            business,
            session,
            await c.req.json(),
            c.req.header('ledgora-auth-push-code'),
          ),
        );
      });
  },
};
