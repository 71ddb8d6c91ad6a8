export { businessOf } from './businessOf';
export { eventsOf } from './eventsOf';
export { drawAnew, openInApp, startAgain } from './openInApp';
export { playAdminPage } from './playAdminPage';
export { tapTwiceSlowly } from './tapTwiceSlowly';
