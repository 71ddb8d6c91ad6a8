export { type LazyScreen, lazyScreen } from './lazyScreen';
