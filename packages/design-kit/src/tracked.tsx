import type { ReactNode } from 'react';
import { ActionsFocusedSheet as PlainActionsFocusedSheet } from './actions-sheet';
import { Avatar as PlainAvatar } from './avatar';
import { Banner as PlainBanner } from './banner';
import { BaseButton as PlainBaseButton } from './button';
import { StaticProps as CardParts, Card as PlainCard } from './card/Card';
import { NavigationCell as PlainNavigationCell } from './cell';
import { StaticProps as CellParts, Cell as PlainCell } from './cell/Cell';
import { ColorPicker as PlainColorPicker } from './color-picker';
import { type DraggableListProps, DraggableList as PlainDraggableList } from './draggable-list';
import { EmptyState as PlainEmptyState } from './empty-state/EmptyState';
import { AppRefreshControl as PlainAppRefreshControl } from './feedback';
import { StaticProps as ListItemParts, ListItem as PlainListItem } from './list-item/ListItem';
import { OptionList as PlainOptionList } from './option-list';
import {
  type PickerItem,
  ContextMenuPickerCell as PlainContextMenuPickerCell,
  DatePicker as PlainDatePicker,
  DropdownPicker as PlainDropdownPicker,
  TextFieldPicker as PlainTextFieldPicker,
} from './picker';
import { DropdownButton as PlainDropdownButton } from './popover';
import { HeaderButton as PlainHeaderButton } from './screen';
import { SearchBar as PlainSearchBar } from './search-bar';
import {
  Checkbox as PlainCheckbox,
  RadioButton as PlainRadioButton,
  Switch as PlainSwitch,
} from './selection';
import { FocusedSheet as PlainFocusedSheet } from './sheet';
import { Stepper as PlainStepper } from './stepper/Stepper';
import { TabBar as PlainTabBar, type TabItem } from './tab-bar';
import { BaseTag as PlainBaseTag } from './tag';
import { BaseHtmlText } from './text';
import {
  CurrencyField as PlainCurrencyField,
  TextField as PlainTextField,
  TextInput as PlainTextInput,
} from './text-field';
import { Touchable as PlainTouchable } from './touchable';
import {
  ComponentType,
  createActionTrackingWrapper,
  createValueTrackingWrapper,
  InteractionType,
  type TrackingProps,
  withInteractionCallback,
} from './tracking';
import {
  OverlayTray as PlainOverlayTray,
  OverlayTrayOptionList as PlainOverlayTrayOptionList,
} from './tray';

const press = { componentType: ComponentType.Button, interactionType: InteractionType.Press };
const dismissal = { componentType: ComponentType.Sheet, interactionType: InteractionType.Dismiss };

export const Touchable = withInteractionCallback(PlainTouchable, {
  onPress: press,
  onLongPress: { ...press, interactionType: InteractionType.LongPress },
});
export const Avatar = withInteractionCallback(PlainAvatar, { onPress: press });
export const BaseButton = withInteractionCallback(PlainBaseButton, { onPress: press });
/** The kit's own text button. Screens use the `Button` of the app's components. */
export const Button = BaseButton;
export const HeaderButton = withInteractionCallback(PlainHeaderButton, { onPress: press });

const cellPresses = {
  onPress: { ...press, componentType: ComponentType.Cell },
  onLongPress: { componentType: ComponentType.Cell, interactionType: InteractionType.LongPress },
};
export const Cell = Object.assign(withInteractionCallback(PlainCell, cellPresses), CellParts);
export const NavigationCell = withInteractionCallback(PlainNavigationCell, cellPresses);
export const ListItem = Object.assign(
  withInteractionCallback(PlainListItem, {
    onPress: { ...press, componentType: ComponentType.ListItem },
    onLongPress: {
      componentType: ComponentType.ListItem,
      interactionType: InteractionType.LongPress,
    },
  }),
  ListItemParts,
);
export const DraggableList = withInteractionCallback(PlainDraggableList, {
  onChange: { ...press, componentType: ComponentType.ListItem },
}) as <Item>(props: DraggableListProps<Item> & TrackingProps) => ReactNode;
export const Card = Object.assign(
  withInteractionCallback(PlainCard, {
    onPress: { ...press, componentType: ComponentType.Card },
  }),
  CardParts,
);

export const Switch = createValueTrackingWrapper(PlainSwitch, [{ propName: 'action' }], {
  componentType: ComponentType.Switch,
});
export const Stepper = createValueTrackingWrapper(PlainStepper, [{ propName: 'onChange' }]);
export const Checkbox = createValueTrackingWrapper(PlainCheckbox, [{ propName: 'onChange' }]);
export const RadioButton = createValueTrackingWrapper(
  PlainRadioButton,
  [{ propName: 'onChange' }],
  { componentType: ComponentType.RadioButton },
);

/** Typed text may be personal, so it is reported separately from the data that are analysed. */
const typing = { componentType: ComponentType.Text, debounceMs: 1000 };
export const TextField = createValueTrackingWrapper(
  PlainTextField,
  [{ propName: 'onChange', isPii: true }],
  typing,
);
export const CurrencyField = createValueTrackingWrapper(
  PlainCurrencyField,
  [{ propName: 'onChange', isPii: true }],
  typing,
);
export const TextInput = createValueTrackingWrapper(
  PlainTextInput,
  [{ propName: 'onChangeText', isPii: true }],
  typing,
);

export const HtmlText = withInteractionCallback(BaseHtmlText, {
  onLinkPress: { ...press, componentType: ComponentType.Text },
});
export const FocusedSheet = withInteractionCallback(PlainFocusedSheet, { onDismiss: dismissal });
export const OverlayTray = withInteractionCallback(PlainOverlayTray, { onDismiss: dismissal });
const chosen = {
  propName: 'onChange',
  valueExtractor: (selected: string[]) => selected.join(','),
} as const;
export const OverlayTrayOptionList = createValueTrackingWrapper(PlainOverlayTrayOptionList, [
  chosen,
]);
export const TabBar = createValueTrackingWrapper(PlainTabBar, [
  { propName: 'onTabPress', valueExtractor: ({ id }: TabItem) => id },
]);
export const OptionList = createValueTrackingWrapper(PlainOptionList, [chosen]);
export const AppRefreshControl = withInteractionCallback(PlainAppRefreshControl, {
  onRefresh: press,
});

export const BaseTag = withInteractionCallback(PlainBaseTag, {
  onPress: { ...press, componentType: ComponentType.Tag },
});
export const DropdownButton = withInteractionCallback(PlainDropdownButton, { onPress: press });
export const ActionsFocusedSheet = withInteractionCallback(PlainActionsFocusedSheet, {
  onDismiss: dismissal,
});
export const Banner = withInteractionCallback(
  createActionTrackingWrapper(
    PlainBanner,
    [{ propName: 'action' }, { propName: 'secondaryAction', suffix: 'Secondary' }],
    { componentType: ComponentType.Banner },
  ),
  { onDismiss: { ...dismissal, componentType: ComponentType.Banner } },
);
export const EmptyState = createActionTrackingWrapper(PlainEmptyState, [
  { propName: 'primaryAction' },
  { propName: 'secondaryAction', suffix: 'Secondary' },
  { propName: 'action' },
]);

export const ColorPicker = createValueTrackingWrapper(PlainColorPicker, [
  { propName: 'onChange', valueExtractor: (color: string | null) => color ?? '' },
]);
const valueOfItem = ({ value }: PickerItem) => value;
export const DropdownPicker = createValueTrackingWrapper(PlainDropdownPicker, [
  { propName: 'onChange', valueExtractor: valueOfItem },
]);
export const ContextMenuPickerCell = createValueTrackingWrapper(
  PlainContextMenuPickerCell,
  [{ propName: 'onSelect', valueExtractor: valueOfItem }],
  { componentType: ComponentType.Cell },
);
export const DatePicker = createValueTrackingWrapper(PlainDatePicker, [
  // The date may be a birthday.
  { propName: 'onChange', isPii: true },
]);
export const TextFieldPicker = createValueTrackingWrapper(
  PlainTextFieldPicker,
  [
    { propName: 'onChangeText', isPii: true },
    { propName: 'onChangeSelection', isPii: true, valueExtractor: valueOfItem },
  ],
  typing,
);
export const SearchBar = createValueTrackingWrapper(
  PlainSearchBar,
  [{ propName: 'setQuery', isPii: true }],
  typing,
);
