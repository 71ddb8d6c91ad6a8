export { Divider, RowDivider } from './Divider';
export { List, type ListProps } from './List';
export { ListItem, type ListItemProps, useListItemContext } from './ListItem';
export {
  ListInteractionReporter,
  ListProvider,
  ListRowProvider,
  useListInteractionReporter,
  useListItemPresentation,
} from './rowContexts';
