export { openInApp } from './openInApp';
export { playAdminPage } from './playAdminPage';
