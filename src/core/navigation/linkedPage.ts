import { buildSettings } from '@ledgora/platform';
import { BANKING_SERVICE_HOST } from '#core/settings';
import { bankingPath } from './linkTable';

/** The path of the redirect that ends the linking of an account at another bank. */
const BANK_LINKING_REDIRECT_PATH = 'plaid-redirect';
/** In the browser the page's own address works as a deep link. */
const pageHosts = buildSettings.serviceEnvironment === 'local' ? ['ledgora.localhost'] : [];

/** The app's path in a URL; undefined for URLs of others and for the bank-linking redirect. */
export function linkedPage(url: string): string | undefined {
  const page = bankingPath(url, [BANKING_SERVICE_HOST, ...pageHosts]);
  return page?.split('?')[0]?.replace(/\/$/, '').endsWith(BANK_LINKING_REDIRECT_PATH)
    ? undefined
    : page;
}
