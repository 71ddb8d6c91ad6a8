export { DestinationSwitcherScreenHeader, NowScreenHeader } from './NowScreenHeader';
