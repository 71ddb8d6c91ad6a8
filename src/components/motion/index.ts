export { useComingIn } from './useComingIn';
export { useHasChanged } from './useHasChanged';
