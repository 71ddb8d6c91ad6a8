export * as feedSamples from './debug/debugItems';
export type { FeedItem } from './feedItems';
export { NowFeedItem } from './items/NowFeedItem';
