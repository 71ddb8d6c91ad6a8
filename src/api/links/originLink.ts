import { ApolloLink, Observable, type Operation } from '@apollo/client';
import { getMainDefinition } from '@apollo/client/utilities';
import type { BusinessClientConfig, ClientConfig } from '../clients/clientConfig';

/** The login, the shop and the business in which a request began. */
export interface Origin {
  sessionId?: string;
  /** The host of the shop; empty where no shop is needed. */
  destinationDomain: string;
  businessPublicUuid?: string;
}

type OriginConfig = ClientConfig & Partial<BusinessClientConfig>;

const readOrigin = (config: OriginConfig): Origin => ({
  sessionId: config.getSessionId(),
  destinationDomain: config.getDestinationDomain(),
  businessPublicUuid: config.getBusinessPublicUuid?.(),
});

function hasLeft(
  { sessionId, destinationDomain, businessPublicUuid }: Origin,
  config: OriginConfig,
) {
  try {
    const now = readOrigin(config);
    return (
      now.sessionId !== sessionId ||
      now.destinationDomain !== destinationDomain ||
      now.businessPublicUuid !== businessPublicUuid
    );
  } catch {
    // These throw when no shop or business is active any more.
    return true;
  }
}

/**
 * Stores the login, shop and business of a request when it enters the client. The links below read
 * them from there, so the request reaches the right business even if the user switches while it
 * waits for a token or a step-up. The answer to a query is dropped after a switch, since the cache
 * belongs to the next business by then.
 */
export const createOriginLink = (config: OriginConfig) =>
  new ApolloLink(
    (operation, forward) =>
      new Observable((observer) => {
        const origin = readOrigin(config);
        // The caller can name another business than the selected one.
        operation.setContext((given: Partial<Origin>) => ({
          ...origin,
          businessPublicUuid: given.businessPublicUuid ?? origin.businessPublicUuid,
        }));
        const definition = getMainDefinition(operation.query);
        const isQuery = 'operation' in definition && definition.operation === 'query';
        return forward(operation).subscribe({
          next(answer) {
            if (isQuery && hasLeft(origin, config))
              observer.error(new Error('The person has left the business of this request'));
            else observer.next(answer);
          },
          error: (error) => observer.error(error),
          complete: () => observer.complete(),
        });
      }),
  );

export const originOf = (operation: Operation) => operation.getContext() as Origin;
