import { ApolloLink, Observable, type Operation } from '@apollo/client';
import { getMainDefinition } from '@apollo/client/utilities';
import type { BusinessClientConfig, ClientConfig } from '../clients/clientConfig';

/** In which login a request was begun, and for which shop and business. */
export interface Origin {
  sessionId?: string;
  /** The host of the shop; an empty text where no shop is needed. */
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
    // There is no shop or no business any more.
    return true;
  }
}

/**
 * Notes where a request belongs as it enters the client. The links below read that instead of asking
 * anew, so that it gets there even when the person switches while it waits for a token or a proof.
 * What a query brings after a switch is dropped: the cache is the next business's by then.
 */
export const createOriginLink = (config: OriginConfig) =>
  new ApolloLink(
    (operation, forward) =>
      new Observable((observer) => {
        const origin = readOrigin(config);
        // Whoever sends it may name another business than the selected one.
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
