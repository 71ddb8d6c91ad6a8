export { openInApp } from './openInApp';
