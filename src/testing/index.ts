export { businessOf } from './businessOf';
export { eventsOf } from './eventsOf';
export { openInApp, startAgain } from './openInApp';
export { playAdminPage } from './playAdminPage';
