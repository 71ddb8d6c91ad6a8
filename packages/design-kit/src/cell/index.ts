export {
  CellAccessory,
  NavigationChevron,
  type NavigationChevronProps,
} from './accessories';
export { Cell, type CellProps, StaticProps } from './Cell';
export { CellContext, defaultCellVariant, defaultTitleVariant } from './CellContext';
export { type CellImage, CellMedia, type CellMediaProps } from './CellMedia';
export { Collapsible } from './Collapsible';
export { Labels, type LabelsProps } from './Labels';
export { NavigationCell, type NavigationCellProps } from './NavigationCell';
