import { buildSettings } from '@ledgora/platform';
import { BANKING_SERVICE_HOST } from '#core/settings';
import { bankingPath } from './linkTable';

/** What the address of the bank's mobile redirect ends in after linking an account elsewhere. */
const BANK_LINKING_REDIRECT_PATH = 'plaid-redirect';
/** In the browser the page's own address is a link like any other. */
const pageHosts = buildSettings.serviceEnvironment === 'local' ? ['ledgora.localhost'] : [];

/** The page of this app that an address names; nothing for addresses that others answer. */
export function linkedPage(url: string): string | undefined {
  const page = bankingPath(url, [BANKING_SERVICE_HOST, ...pageHosts]);
  return page?.split('?')[0]?.replace(/\/$/, '').endsWith(BANK_LINKING_REDIRECT_PATH)
    ? undefined
    : page;
}
