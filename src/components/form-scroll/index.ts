export { FormScroll, useRevealInput } from './FormScroll';
