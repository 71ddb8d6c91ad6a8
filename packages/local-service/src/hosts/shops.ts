import { type Context, Hono } from 'hono';
import { endpoint } from '../bank/endpoint';
import type { Host } from '../host';
import { bearer, type SignedIn } from '../identity/bearer';
import { SHOP_SUFFIX } from '../people';

/** The stores' own hosts, with the admin API of each. */
export const host: Host = {
  name: new RegExp(`^[a-z0-9-]+\\.${SHOP_SUFFIX.replaceAll('.', '\\.')}$`),
  create({ world }) {
    const { bank } = world;
    const storeOf = (c: Context<SignedIn>) =>
      world.store(c.get('session').person, c.req.header('host') ?? new URL(c.req.url).host);

    return (
      new Hono<SignedIn>()
        // The pages of the older admin have moved to the present one.
        .get('/admin/*', (c) => {
          const { host, origin } = new URL(c.req.url);
          const [store = ''] = host.split('.');
          const admin = origin.replace(/[^/]+\.ledgora\.localhost/, 'admin.ledgora.localhost');
          return c.redirect(`${admin}/store/${store}${c.req.path.replace('/admin', '')}`);
        })
        .use('*', bearer(world))
        .post(
          '/admin/api/:version/graphql',
          endpoint(world, (c, { onboarding, staffPermission, betaFlags }) => {
            const store = storeOf(c);
            if (!store) return undefined;
            const business = bank
              .businessesOf(c.get('session').person)
              .find(({ storeId }) => storeId === store.id);
            const flags = betaFlags === 'on' ? business?.betaFlags : [];
            return {
              shop: {
                id: `gid://vendrix/Shop/${store.id}`,
                name: store.name,
                enabledFlags: ({ names }) => names.map((name) => !!flags?.includes(name)),
                features: {
                  hasInitiatedOnboardingToBanking: !!business && onboarding !== 'notStarted',
                },
              },
              currentStaffMember: {
                id: 'gid://vendrix/StaffMember/1',
                firstName: null,
                lastName: null,
                email: null,
                permissions: {
                  userPermissions: staffPermission ? ['LEDGORA_BANK_ACCOUNTS_MANAGEMENT'] : [],
                },
              },
            };
          }),
        )
        .post(
          '/admin/banking/graphql',
          endpoint(world, (c, controls) => {
            const { person } = c.get('session');
            const store = storeOf(c);
            const business = bank.businessesOf(person).find(({ storeId }) => storeId === store?.id);
            return business && bank.fieldsOf(business, person, controls);
          }),
        )
    );
  },
};
