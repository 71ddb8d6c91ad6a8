import { Hono } from 'hono';
import { execute, misfortune } from '../bank/graphql';
import type { Host } from '../host';
import { bearer, type SignedIn } from '../identity/bearer';
import { SHOP_SUFFIX } from '../people';

/** The stores' own hosts, with the admin API of each. */
export const host: Host = {
  name: new RegExp(`^[a-z0-9-]+\\.${SHOP_SUFFIX.replaceAll('.', '\\.')}$`),
  create: ({ world }) =>
    new Hono<SignedIn>()
      .use('*', bearer(world))
      .use('*', async (c, next) => (await misfortune(c, world)) ?? next())
      .post('/admin/api/:version/graphql', async (c) => {
        const { person } = c.get('session');
        const store = world.store(person, c.req.header('host') ?? new URL(c.req.url).host);
        if (!store) return c.json({ errors: [{ message: 'Forbidden' }] }, 403);
        const { onboarding, staffPermission, betaFlags } = world.controls(person);
        const root = {
          shop: {
            id: `gid://vendrix/Shop/${store.id}`,
            name: store.name,
            enabledFlags: ({ names }: { names: string[] }) =>
              names.map((name) => betaFlags === 'on' && name !== 'e8c681d9'),
            features: { hasInitiatedOnboardingToBanking: onboarding !== 'notStarted' },
          },
          currentStaffMember: {
            id: 'gid://vendrix/StaffMember/1',
            permissions: {
              userPermissions: staffPermission ? ['LEDGORA_BANK_ACCOUNTS_MANAGEMENT'] : [],
            },
          },
        };
        return c.json(await execute(await c.req.json(), root));
      })
      .post('/admin/banking/graphql', async (c) => {
        const session = c.get('session');
        const store = world.store(session.person, c.req.header('host') ?? new URL(c.req.url).host);
        const business = world.bank
          .businessesOf(session.person)
          .find(({ storeId }) => storeId === store?.id);
        if (!business) return c.json({ errors: [{ message: 'Forbidden' }] }, 403);
        return c.json(
          await world.answerForBusiness(
            business,
            session,
            await c.req.json(),
            c.req.header('ledgora-auth-push-code'),
          ),
        );
      }),
};
