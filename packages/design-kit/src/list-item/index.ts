export { DraggableListItem } from './DraggableListItem';
export { ListItem, type ListItemProps, StaticProps } from './ListItem';
