export { useComingIn } from './useComingIn';
