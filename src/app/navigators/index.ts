export { defineRoute } from './defineRoute';
