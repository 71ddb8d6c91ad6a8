export { businessOf } from './businessOf';
export { eventsOf } from './eventsOf';
export { drawAnew, openInApp } from './openInApp';
export { playAdminPage } from './playAdminPage';
export { tapTwiceSlowly } from './tapTwiceSlowly';
