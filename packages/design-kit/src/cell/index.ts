export {
  CellAccessory,
  NavigationChevron,
  type NavigationChevronProps,
} from './accessories';
export { Cell, type CellProps } from './Cell';
export { CellContext, defaultCellVariant, defaultTitleVariant } from './CellContext';
export { type CellImage, CellMedia, type CellMediaProps } from './CellMedia';
export { Collapsible } from './Collapsible';
export { Labels, type LabelsProps } from './Labels';
export { NavigationCell, type NavigationCellProps } from './NavigationCell';
