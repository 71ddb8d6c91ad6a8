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
export {
  type ActionsFocusedSheetContentProps,
  type ActionsFocusedSheetItem,
  type ActionsFocusedSheetProps,
  type ActionsFocusedSheetSection,
  type OverflowMenuItem,
  type OverflowMenuSection,
  useActionsFocusedSheetDefaultTitle,
} from './actions-sheet';
export { type AvatarProps, useSizeInPixelsFromAvatarSize } from './avatar';
export { Badge, type BadgeProps } from './badge/Badge';
export type { BannerProps } from './banner';
export { BannerListItemProvider } from './banner/BannerListItemProvider';
export { AnimatedBox, Box, type BoxProps, ReanimatedBox } from './box';
export {
  type BaseButtonProps,
  type BaseButtonProps as ButtonProps,
  type ButtonStyle,
  useButtonStyle,
} from './button';
export type { CardProps } from './card/Card';
export {
  CellAccessory,
  CellContext,
  type CellImage,
  CellMedia,
  type CellProps,
  Collapsible,
  defaultCellVariant,
  defaultTitleVariant,
  Labels,
  type LabelsProps,
  type NavigationCellProps,
  NavigationChevron,
} from './cell';
export {
  ColorPickerLauncher,
  type ColorPickerProps,
  ColorPreview,
  type ColorValue,
} from './color-picker';
export * from './commerce';
export type { DraggableListProps } from './draggable-list';
export type { EmptyStateAction, EmptyStateProps } from './empty-state/EmptyState';
export {
  type AppRefreshControlProps,
  clampProgress,
  HAPTIC_FEEDBACK,
  HapticFeedbackNativeModule,
  LoadingIndicator,
  ProgressBar,
  type ProgressBarProps,
  Spinner,
  SpinnerContainer,
  type SpinnerProps,
  withLoadingLabel,
} from './feedback';
export {
  GoToBar,
  GoToBarIcon,
  type GoToBarProps,
  useGoToBarStyle,
} from './go-to-bar/GoToBar';
export * from './harness';
export * from './home-card';
export * from './hooks';
export {
  Action,
  type ActionProps,
  calculateBadgeSize,
  DotIndicator,
  type IconButtonProps,
  type Menu,
  type MenuAction,
  PullDownMenu,
} from './icon-button';
export * from './icons';
export { Illustration, type IllustrationProps, illustrationSizeToThemeKey } from './illustration';
export { FastImageBox, type FastImageBoxProps } from './image/FastImageBox';
export * from './layout';
export {
  ImageWithBadge,
  type ImageWithBadgeProps,
  LineItem,
  type LineItemProps,
} from './line-item/LineItem';
export * from './list';
export { DraggableListItem, type ListItemProps } from './list-item';
export { MessageBar, type MessageBarProps } from './message-bar/MessageBar';
export * from './native-button';
export {
  Option,
  type OptionItem,
  type OptionListProps,
  type OptionProps,
  TestID,
} from './option-list';
export {
  AurelinScreens,
  type ContextMenuPickerCellProps,
  DateBasePicker,
  type DatePickerProps,
  type DropdownPickerProps,
  MobileSelectMinorIcon,
  PickerBox,
  type PickerItem,
  type PickerSection,
  PickerSelectIcon,
  PickerSubsection,
  SearchValue,
  type TextFieldPickerProps,
} from './picker';
export {
  ANIMATION_DURATION_OUT,
  AnchoredPanel,
  type AnchoredPanelProps,
  type DropdownButtonProps,
  type DropdownItem,
  Popover,
  type PopoverProps,
} from './popover';
export { type HeaderButtonProps, Screen, type ScreenProps } from './screen';
export * from './scroll-view';
export type { SearchBarProps } from './search-bar';
export * from './section-list';
export {
  BaseSwitch,
  CheckboxIcon,
  type CheckboxProps,
  RadioButtonIcon,
  type RadioButtonIconProps,
  type RadioButtonProps,
  type SwitchProps,
} from './selection';
export {
  type FocusedSheetProps,
  FocusedSheetProvider,
  FocusedSheetSafeAreaOffsetCorrectionContext,
  NativeContentSizeProxy,
  type NativeContentSizeProxyProps,
  NativelyLaunchedFocusedSheet,
  useFocusedSheetList,
} from './sheet';
export * from './skeleton';
export { type StepperProps, useStepper } from './stepper/Stepper';
export { Story, StorybookContainer, StorySection } from './storybook/Story';
export { Tab, type TabBarProps, type TabItem, type TabProps, useTabBarStyles } from './tab-bar';
export type { BaseTagProps, BaseTagStyle, TagProps } from './tag';
export * from './text';
export {
  AnimationTokens,
  Counter,
  type CurrencyFieldProps,
  type FieldIcon,
  Label,
  type LabelProps,
  TextFieldIcon,
  type TextFieldProps,
  type TextInputProps,
  useSafeNavigation,
} from './text-field';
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
export {
  ariaState,
  keepFocus,
  type TouchableProps,
  useDeviceLongPressTimeout,
  usePressGate,
  useSinglePress,
} from './touchable';
// These components report the user's interactions.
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
