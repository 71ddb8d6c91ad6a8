export { openInApp } from './openInApp';
export { renderInApp } from './renderInApp';
