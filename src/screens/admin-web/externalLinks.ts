import { openForPage } from '@ledgora/mobile-bridge';
import { ADMIN_WEB_HOST, MARKETING_HOST, STRIPE_DOMAIN } from '#core/settings';

export const isExternalVendrixUrl = ({ host }: URL) => host === MARKETING_HOST;
export const isStripeUrl = ({ host }: URL) => host.endsWith(STRIPE_DOMAIN);
export const isSystemHandledUrl = ({ protocol }: URL) => ['mailto:', 'tel:'].includes(protocol);

/** Some links lead to the older admin's paths on the host of the new one. */
export const isDoubleAdminLink = ({ host, pathname }: URL) =>
  host === ADMIN_WEB_HOST && pathname.startsWith('/admin/');

/** Leaves the page as it is where no app can open the address. */
export async function openExternalUrlSafely(url: URL): Promise<void> {
  await openForPage(url.href).catch(() => {});
}
