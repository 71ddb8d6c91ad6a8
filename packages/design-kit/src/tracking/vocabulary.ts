/** The kinds of element that report what the user does with them. */
export const ComponentType = {
  Banner: 'Banner',
  Button: 'Button',
  Card: 'Card',
  Cell: 'Cell',
  ListItem: 'ListItem',
  RadioButton: 'RadioButton',
  Sheet: 'Sheet',
  Switch: 'Switch',
  Tag: 'Tag',
  Text: 'Text',
  Toast: 'Toast',
} as const;
export type ComponentType = keyof typeof ComponentType;

export const InteractionType = {
  Clear: 'Clear',
  Click: 'Click',
  Dismiss: 'Dismiss',
  LongPress: 'LongPress',
  MarkAllAsRead: 'MarkAllAsRead',
  MarkAllAsSeen: 'MarkAllAsSeen',
  Press: 'Press',
  Read: 'Read',
  Unread: 'Unread',
} as const;
export type InteractionType = keyof typeof InteractionType;
