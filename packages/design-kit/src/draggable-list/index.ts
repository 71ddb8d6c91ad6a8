export { DraggableList, type DraggableListProps } from './DraggableList';
