export { CollectionListItem, type CollectionListItemProps } from './CollectionListItem';
export { ContactListItem, type ContactListItemProps } from './ContactListItem';
export { type ListItemException, ListItemExceptions } from './ListItemExceptions';
export { OrderListItem, type OrderListItemProps } from './OrderListItem';
