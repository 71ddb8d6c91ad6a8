export { clearAllNowFeedDismissals } from './feedDismissals';
