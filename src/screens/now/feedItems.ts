import type { GetNowScreenQuery } from '#api';

export type NowBusiness = NonNullable<GetNowScreenQuery['business']>;
type SentFeedItem = NonNullable<NowBusiness['nowFeed']>[number];

/** A feed item of a type that this app knows. */
export type FeedItem = Required<Exclude<SentFeedItem, { __typename: 'UnselectedFeedItem' }>>;
export type FeedItemOf<Kind extends FeedItem['__typename']> = Extract<
  FeedItem,
  { __typename: Kind }
>;

/** Items of unknown types arrive with nothing but their type name. */
export const isSupportedFeedItem = (item: SentFeedItem): item is FeedItem =>
  typeof (item as { id?: unknown }).id === 'string';

/** An item as reports describe it. */
export interface AnalyticsItem {
  analyticsKey: string;
  itemId: string;
  /** The place in the feed, counted from 0. */
  position: number;
}

export const toAnalyticsItem = (item: FeedItem, position: number): AnalyticsItem => ({
  analyticsKey: analyticsKeyFor(item),
  itemId: item.id,
  position,
});
export const analyticsKeyFor = ({ analyticsKey }: FeedItem) => analyticsKey;
