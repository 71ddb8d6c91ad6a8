import {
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
import { CheckDepositStatus, TransactionStatus } from '#core/schema';
import type { GetTimelineV3Query } from '../operationTypes.generated';

type Feed = NonNullable<NonNullable<GetTimelineV3Query['business']>['transactionFeedV3']>;

/** Options in the context of a query for transactions. */
export interface PagesContext extends DefaultContext {
  /** Whether these rows reach down to where the user has scrolled. Called after each page. */
  reachesReader?(edges: Feed['edges']): boolean;
}

/** Fewer rows than this are loaded again, since a settled one may change after all. */
const FEWEST_SKIPPED = 200;
const openChecks: unknown[] = [
  CheckDepositStatus.Processing,
  CheckDepositStatus.RequiresUserAction,
];

const isSettled = ({ node: { status, metadata } }: Feed['edges'][number]) =>
  status !== TransactionStatus.Pending &&
  !(metadata?.__typename === 'CheckDepositMetadata' && openChecks.includes(metadata.checkStatus));

/**
 * The cached rows between this page and those on screen. A reload skips them if they are very many and
 * settled, and the page is the same as before.
 */
function findSkipped(page: Feed['edges'], operation: Operation): Feed['edges'] {
  const { cache, reachesReader } = operation.getContext();
  const { query, variables } = operation;
  const answer: GetTimelineV3Query | null = cache.readQuery({ query, variables });
  const known = answer?.business?.transactionFeedV3?.edges ?? [];
  const size = page.length;
  const end = known.findIndex(({ cursor }) => cursor === page.at(-1)?.cursor) + 1;
  if (!equal(known.slice(end - size, end), page)) return [];

  let position = end;
  while (position < known.length && !reachesReader(known.slice(position, position + size)))
    position += size;
  // Some of the rows on screen may be on the page before.
  const skipped = known.slice(end, Math.max(end, position - size));
  return skipped.length >= FEWEST_SKIPPED && skipped.every(isSettled) ? skipped : [];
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
        if (hasNextPage && after && feed.edges.length > 0 && !reachesReader(edges)) {
          const skipped = findSkipped(feed.edges, operation);
          const last = skipped.at(-1)?.cursor ?? after;
          return load(pageAfter(operation, last), [...edges, ...skipped]);
        }
        const whole = { ...business, transactionFeedV3: { ...feed, edges } };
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
