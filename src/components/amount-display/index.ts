export { AmountDisplay } from './AmountDisplay';
