export {
  AurelinConfiguration,
  analyticsTheme,
  analyticsThemeNext,
  analyticsThemeNextDark,
  createTheme,
  getColors,
  ThemeName,
  theme,
  useAurelinTheme,
  useErrorLog,
  useTheme,
} from '@ledgora/design-tokens';
export { useCurrency, useNormalizeNumber } from '@ledgora/i18n';
export { NativeMenuPicker, type NativeMenuPickerProps } from '@ledgora/platform/components';
// A star runs its module when the app starts, so only index files that run nothing themselves have one.
export * from './actions-sheet';
export * from './avatar';
export { Badge, type BadgeProps } from './badge/Badge';
export * from './banner';
export { BannerListItemProvider } from './banner/BannerListItemProvider';
export * from './box';
export type { BaseButtonProps as ButtonProps } from './button';
export * from './button';
export type { CardProps } from './card/Card';
export * from './cell';
export * from './color-picker';
export * from './commerce';
export * from './draggable-list';
export type { EmptyStateAction, EmptyStateProps } from './empty-state/EmptyState';
export * from './feedback';
export { GoToBar, GoToBarIcon, type GoToBarProps, useGoToBarStyle } from './go-to-bar/GoToBar';
export * from './harness';
export * from './home-card';
export * from './hooks';
export * from './icon-button';
export * from './icons';
export * from './illustration';
export { FastImageBox, type FastImageBoxProps } from './image/FastImageBox';
export * from './layout';
export {
  ImageWithBadge,
  type ImageWithBadgeProps,
  LineItem,
  type LineItemProps,
} from './line-item/LineItem';
export * from './list';
export * from './list-item';
export { MessageBar, type MessageBarProps } from './message-bar/MessageBar';
export * from './native-button';
export * from './option-list';
export * from './picker';
export * from './popover';
export * from './screen';
export * from './scroll-view';
export * from './search-bar';
export * from './section-list';
export * from './selection';
export * from './sheet';
export * from './skeleton';
export { type StepperProps, useStepper } from './stepper/Stepper';
export { Story, StorybookContainer, StorySection } from './storybook/Story';
export * from './tab-bar';
export * from './tag';
export * from './text';
export * from './text-field';
export {
  type LoadingToastHandle,
  type ToastAction,
  type ToastOperations,
  type ToastOptions,
  ToastOverlay,
  ToastProvider,
  type ToastType,
  useToastModal,
  useToastOffset,
} from './toast';
export * from './touchable';
// These components report the user's interactions. Named here, they win over those from above.
export {
  ActionsFocusedSheet,
  AppRefreshControl,
  Avatar,
  Banner,
  BaseButton,
  BaseTag,
  Button,
  Card,
  Cell,
  Checkbox,
  ColorPicker,
  ContextMenuPickerCell,
  CurrencyField,
  DatePicker,
  DraggableList,
  DropdownButton,
  DropdownPicker,
  EmptyState,
  FocusedSheet,
  HeaderButton,
  HtmlText,
  ListItem,
  NavigationCell,
  OptionList,
  OverlayTray,
  OverlayTrayOptionList,
  RadioButton,
  SearchBar,
  Stepper,
  Switch,
  TabBar,
  TextField,
  TextFieldPicker,
  TextInput,
  Touchable,
} from './tracked';
export { ActionsFocusedSheetContent, IconButton, Tag, useShowToast } from './trackedByHand';
export * from './tracking';
export {
  OverlayTrayEnabledProvider,
  OverlayTrayGrabber,
  OverlayTrayHeader,
  OverlayTrayList,
  type OverlayTrayOptionListProps,
  type OverlayTrayProps,
  OverlayTrayProvider,
  OverlayTrayScrollable,
  OverlayTrayScrollableProvider,
  useOverlayTrayEnabled,
} from './tray';
