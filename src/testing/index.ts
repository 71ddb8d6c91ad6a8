export { businessOf } from './businessOf';
export { eventsOf } from './eventsOf';
export { holdRequests } from './holdRequests';
export { holdTimers } from './holdTimers';
export { openInApp, recreateActivity, startAgain } from './openInApp';
export { playAdminPage } from './playAdminPage';
export { press } from './press';
export { returnToApp } from './returnToApp';
export { tapTwiceSlowly } from './tapTwiceSlowly';
