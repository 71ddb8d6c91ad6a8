import { Avatar as PlainAvatar } from './avatar';
import { BaseButton as PlainBaseButton } from './button';
import { StaticProps as CardParts, Card as PlainCard } from './card/Card';
import {
  StaticProps as CellParts,
  Cell as PlainCell,
  NavigationCell as PlainNavigationCell,
} from './cell';
import { AppRefreshControl as PlainAppRefreshControl } from './feedback';
import {
  type IconButtonProps,
  type MenuAction,
  IconButton as PlainIconButton,
  StaticProps,
} from './icon-button';
import { StaticProps as ListItemParts, ListItem as PlainListItem } from './list-item';
import { OptionList as PlainOptionList } from './option-list';
import {
  Checkbox as PlainCheckbox,
  RadioButton as PlainRadioButton,
  Switch as PlainSwitch,
} from './selection';
import { FocusedSheet as PlainFocusedSheet } from './sheet';
import { Stepper as PlainStepper } from './stepper/Stepper';
import { TabBar as PlainTabBar, type TabItem } from './tab-bar';
import { BaseHtmlText } from './text';
import {
  CurrencyField as PlainCurrencyField,
  TextField as PlainTextField,
  TextInput as PlainTextInput,
} from './text-field';
import { Touchable as PlainTouchable } from './touchable';
import {
  ComponentType,
  InteractionType,
  type TrackingProps,
  useTracking,
  withInteractionCallback,
} from './tracking';
import { createValueTrackingWrapper } from './tracking/wrappers';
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
/** The kit's own text button. Screens of the app take the one of the app's components. */
export const Button = BaseButton;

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

/** What people type is reported apart from everything that is analysed. */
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

/** Reports a press of the button, or which entry of its menu was chosen: "2", or "1.0" in a group. */
function TrackingIconButton({ onPress, menu, ...rest }: IconButtonProps & TrackingProps) {
  const { trackOnPress } = useTracking({ onPress: press });
  const { trackingName, trackingContext, disableTracking, ...button } = rest;
  const tracking = { trackingName, trackingContext, disableTracking };

  const watch = (items: MenuAction[], group = ''): MenuAction[] =>
    items.map((item, index) => {
      const position = `${group}${index}`;
      if (item.onPress)
        return {
          ...item,
          onPress() {
            const context = { ...trackingContext, componentValue: position };
            trackOnPress({ ...tracking, trackingContext: context });
            item.onPress?.();
          },
        };
      return item.items && !group ? { ...item, items: watch(item.items, `${position}.`) } : item;
    });

  if (menu && menu.items.length > 0)
    return <PlainIconButton {...button} menu={{ ...menu, items: watch(menu.items) }} />;
  return (
    <PlainIconButton
      {...button}
      onPress={(event) => {
        if (!onPress) return;
        trackOnPress(tracking);
        onPress(event);
      }}
    />
  );
}
export const IconButton = Object.assign(TrackingIconButton, StaticProps);
