/*
 * Logs an outgoing GraphQL request and puts its HTTP headers into the operation's context. The
 * domain in the log comes from that context too, so it must be stored there before this link runs.
 */
import { setContext } from '@apollo/client/link/context';
import { Observability } from '@ledgora/observability';
import { userAgentForAPI } from '#core/settings';
import type { ClientConfig } from '../clients/clientConfig';

export const createHeadersLink = (config: ClientConfig, logTag: string) =>
  setContext(({ operationName }, { headers, destinationDomain }) => {
    Observability.logger.debug({
      tags: [logTag, 'headersLink'],
      message: `GraphQL HTTP request: ${operationName}`,
      metadata: { shopDomain: destinationDomain },
    });
    // `...headers` comes first so that the fixed names override equal keys.
    return {
      headers: {
        ...headers,
        accept: 'application/json',
        'content-type': 'application/json; charset=utf-8',
        'user-agent': userAgentForAPI(),
        'accept-language': config.getAcceptLanguage(),
        ...(config.getUseUnstableCanary() && { 'Vendrix-Force-Canary': 'unstable' }),
      },
    };
  });
