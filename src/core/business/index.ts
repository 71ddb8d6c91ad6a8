export * from './activeShop';
export * from './business';
export {
  DestinationsProvider,
  useDestinations,
  useResetDestinations,
} from './DestinationsProvider';
