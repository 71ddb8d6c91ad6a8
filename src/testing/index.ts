export { eventsOf } from './eventsOf';
export { openInApp } from './openInApp';
export { playAdminPage } from './playAdminPage';
