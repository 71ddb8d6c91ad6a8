import {
  ApolloLink,
  type DefaultContext,
  type FetchResult,
  Observable,
  type Operation,
} from '@apollo/client';
import { createOperation } from '@apollo/client/link/utils';
import type { GetTimelineV3Query } from '../operationTypes.generated';

type Feed = NonNullable<NonNullable<GetTimelineV3Query['business']>['transactionFeedV3']>;

/** What a query for transactions may have in its context. */
export interface PagesContext extends DefaultContext {
  /** Whether the list is long enough for whoever reads in it. Asked after each page. */
  reachesReader?(edges: Feed['edges']): boolean;
}

/**
 * Loads the pages of a list down to its reader, one after the other, and gives them as one answer: a
 * list that begins anew with its first page would take people back to the top.
 */
export function createPagesLink() {
  const latest = new WeakMap<object, Operation>();
  return new ApolloLink((operation, forward) => {
    const { reachesReader }: PagesContext = operation.getContext();
    // A further page that the list itself asks for.
    if (!reachesReader || operation.variables.after) return forward(operation);
    latest.set(reachesReader, operation);
    // The client drops the answer once the same list is loaded anew.
    const isWanted = () => latest.get(reachesReader) === operation;

    const load = (
      page: Operation,
      former: Feed['edges'],
    ): Observable<FetchResult<GetTimelineV3Query>> =>
      (forward(page) as Observable<FetchResult<GetTimelineV3Query>>).flatMap((answer) => {
        const business = answer.data?.business;
        const feed = business?.transactionFeedV3;
        if (!feed || answer.errors?.length) return Observable.of(answer);

        const edges = [...former, ...feed.edges];
        const { hasNextPage, endCursor: after } = feed.pageInfo;
        const isLast = !hasNextPage || !after || feed.edges.length === 0;
        if (!isLast && isWanted() && !reachesReader(edges))
          return load(pageAfter(operation, after), edges);
        const whole = { ...business, transactionFeedV3: { ...feed, edges } };
        return Observable.of({ ...answer, data: { ...answer.data, business: whole } });
      });
    return load(operation, []);
  });
}

const pageAfter = (operation: Operation, after: string) =>
  createOperation(operation.getContext(), {
    ...operation,
    variables: { ...operation.variables, after },
  });
