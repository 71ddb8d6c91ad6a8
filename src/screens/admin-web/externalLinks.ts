import { openForPage } from '@ledgora/mobile-bridge';
import { ADMIN_WEB_HOST, MARKETING_HOST, STRIPE_DOMAIN } from '#core/settings';

export const isExternalVendrixUrl = ({ host }: URL) => host === MARKETING_HOST;
export const isStripeUrl = ({ host }: URL) => host.endsWith(STRIPE_DOMAIN);
export const isSystemHandledUrl = ({ protocol }: URL) => ['mailto:', 'tel:'].includes(protocol);

/** Some links have a path of the older admin on the host of the new one. */
export const isDoubleAdminLink = ({ host, pathname }: URL) =>
  host === ADMIN_WEB_HOST && pathname.startsWith('/admin/');

/** If no app can open the address, the page stays as it is. */
export async function openExternalUrlSafely(url: URL): Promise<void> {
  await openForPage(url.href).catch(() => {});
}
