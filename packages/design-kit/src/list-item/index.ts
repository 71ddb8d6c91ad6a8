export { DraggableListItem } from './DraggableListItem';
export { ListItem, type ListItemProps } from './ListItem';
