export { businessOf } from './businessOf';
export { eventsOf } from './eventsOf';
export { openInApp } from './openInApp';
export { playAdminPage } from './playAdminPage';
export { tapTwiceSlowly } from './tapTwiceSlowly';
