export { usePreload } from './usePreload';
