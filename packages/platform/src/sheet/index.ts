// How sheets look and move in a browser. On a phone the system draws them.
export { move } from './move';
export { Sheet } from './Sheet';
export { SheetFrame } from './SheetFrame.web';
