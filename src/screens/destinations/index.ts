export { useResetDestinations } from './resetDestinations';
