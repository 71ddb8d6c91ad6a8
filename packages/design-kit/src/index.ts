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
export { type AvatarProps, useSizeInPixelsFromAvatarSize } from './avatar';
export { Badge, type BadgeProps } from './badge/Badge';
export * from './box';
export { type BaseButtonProps, type ButtonStyle, useButtonStyle } from './button';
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
export * from './commerce';
export {
  clampProgress,
  HAPTIC_FEEDBACK,
  HapticFeedbackNativeModule,
  LoadingIndicator,
  ProgressBar,
  type ProgressBarProps,
  Spinner,
  SpinnerContainer,
  type SpinnerProps,
} from './feedback';
export {
  GoToBar,
  GoToBarIcon,
  type GoToBarProps,
  useGoToBarStyle,
} from './go-to-bar/GoToBar';
export * from './harness';
export * from './home-card';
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
export * from './native-button';
export {
  Option,
  type OptionItem,
  type OptionListProps,
  type OptionProps,
  TestID,
} from './option-list';
export * from './scroll-view';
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
  NativelyLaunchedFocusedSheet,
  useFocusedSheetList,
} from './sheet';
export * from './skeleton';
export { type StepperProps, useStepper } from './stepper/Stepper';
export { Tab, type TabBarProps, type TabItem, type TabProps, useTabBarStyles } from './tab-bar';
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
  ariaState,
  type TouchableProps,
  useDeviceLongPressTimeout,
  useSinglePress,
} from './touchable';
// The names that report what people do with them.
export * from './tracked';
export * from './tracking';
export {
  OverlayTrayEnabledProvider,
  OverlayTrayGrabber,
  OverlayTrayHeader,
  OverlayTrayList,
  type OverlayTrayProps,
  OverlayTrayProvider,
  OverlayTrayScrollable,
  OverlayTrayScrollableProvider,
  useOverlayTrayEnabled,
} from './tray';
