export {
  DestinationsProvider,
  useDestinations,
  useResetDestinations,
} from './DestinationsProvider';
