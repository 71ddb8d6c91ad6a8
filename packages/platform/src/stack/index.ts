export { createStack } from './create-stack';
