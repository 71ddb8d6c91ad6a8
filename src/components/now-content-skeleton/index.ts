export { NowContentSkeleton } from './NowContentSkeleton';
