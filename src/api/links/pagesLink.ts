import {
  type ApolloCache,
  ApolloLink,
  type DefaultContext,
  type FetchResult,
  Observable,
  type ObservableSubscription,
  type Observer,
  type Operation,
} from '@apollo/client';
import { createOperation } from '@apollo/client/link/utils';
import { equal } from '@wry/equality';
import { TransactionStatus } from '#core/schema';
import type { GetTimelineV3Query } from '../operationTypes.generated';

type Feed = NonNullable<NonNullable<GetTimelineV3Query['business']>['transactionFeedV3']>;

/** Options in the context of a query for transactions. */
export interface PagesContext extends DefaultContext {
  /** Whether these rows reach down to where the user has scrolled. Called after each page. */
  reachesReader?(edges: Feed['edges']): boolean;
}

/**
 * The cached rows below this page, if it is the same as before and they are settled: then they needn't
 * be loaded again.
 */
function findSettledRows(page: Feed['edges'], operation: Operation): Feed | undefined {
  const cache: ApolloCache<object> = operation.getContext().cache;
  const { query, variables } = operation;
  const known = cache.readQuery<GetTimelineV3Query>({ query, variables })?.business
    ?.transactionFeedV3;
  if (!known) return undefined;
  const end = known.edges.findIndex(({ cursor }) => cursor === page.at(-1)?.cursor) + 1;
  const edges = known.edges.slice(end);
  const isSettled = edges.every(({ node }) => node.status !== TransactionStatus.Pending);
  return edges.length > 0 && isSettled && equal(known.edges.slice(end - page.length, end), page)
    ? { ...known, edges }
    : undefined;
}

/**
 * Loads all pages down to where the user has scrolled, and returns them as one answer. A list that
 * is refetched with its first page alone would scroll them back to the top.
 */
export function createPagesLink() {
  const share = createSharing();
  return new ApolloLink((operation, forward) => {
    const { reachesReader }: PagesContext = operation.getContext();
    // The list itself loads a further page.
    if (!reachesReader || operation.variables.after) return forward(operation);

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
        let rest: Feed | undefined;
        if (hasNextPage && after && feed.edges.length > 0 && !reachesReader(edges)) {
          rest = findSettledRows(feed.edges, operation);
          if (!rest) return load(pageAfter(operation, after), edges);
        }
        const all = { ...feed, ...rest, edges: [...edges, ...(rest?.edges ?? [])] };
        const whole = { ...business, transactionFeedV3: all };
        return Observable.of({ ...answer, data: { ...answer.data, business: whole } });
      });
    return share(reachesReader, load(operation, []));
  });
}

interface Load {
  waiting: Set<Observer<FetchResult>>;
  subscription?: ObservableSubscription;
}

/**
 * When the same list is requested again, the newest request replaces the former one and answers
 * both callers. Many pages take long to load, and a request from before a payment doesn't include
 * it.
 */
function createSharing() {
  const loads = new WeakMap<object, Load>();
  return (list: object, answer: Observable<FetchResult>) =>
    new Observable<FetchResult>((observer) => {
      const load: Load = loads.get(list) ?? { waiting: new Set() };
      loads.set(list, load);
      load.waiting.add(observer);
      load.subscription?.unsubscribe();
      load.subscription = answer.subscribe({
        next: (value) => load.waiting.forEach((one) => one.next?.(value)),
        error: (error) => load.waiting.forEach((one) => one.error?.(error)),
        complete: () => load.waiting.forEach((one) => one.complete?.()),
      });
      return () => {
        load.waiting.delete(observer);
        if (load.waiting.size === 0) load.subscription?.unsubscribe();
      };
    });
}

const pageAfter = (operation: Operation, after: string) =>
  createOperation(operation.getContext(), {
    ...operation,
    variables: { ...operation.variables, after },
  });
