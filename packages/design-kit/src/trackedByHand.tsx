import { useMemo } from 'react';
import {
  type ActionsFocusedSheetContentProps,
  ActionsFocusedSheetContent as PlainActionsFocusedSheetContent,
} from './actions-sheet';
import type { MenuAction } from './icon-button';
import {
  type IconButtonProps,
  IconButton as PlainIconButton,
  StaticProps,
} from './icon-button/IconButton';
import { Tag as PlainTag, type TagProps } from './tag';
import {
  resolveParams,
  type ToastArguments,
  type ToastOperations,
  useShowToast as usePlainShowToast,
} from './toast';
import {
  ComponentType,
  InteractionType,
  type TrackingProps,
  toTrackingContext,
  useTracking,
} from './tracking';
import { useReport } from './tracking/wrappers';

const press = { componentType: ComponentType.Button, interactionType: InteractionType.Press };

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

const isOnPressTag = (tag: TagProps) => tag.type === 'product' || tag.type === 'product_taxonomy';

/** Reports that a filter was cleared, or that another tag was pressed. */
export function Tag(props: TagProps & TrackingProps) {
  const { context, report } = useReport(props, {
    componentType: ComponentType.Tag,
    interactionType: isOnPressTag(props) ? InteractionType.Press : InteractionType.Clear,
  });
  const watch = (callback?: () => void) =>
    callback &&
    (() => {
      const result = callback();
      report?.(context);
      return result;
    });
  if (props.type === 'product' || props.type === 'product_taxonomy')
    return <PlainTag {...props} onPress={watch(props.onPress)} />;
  return <PlainTag {...props} onClear={watch(props.onClear)} />;
}

/** Reports which action was chosen, by its section and its place there: "0.2". */
export function ActionsFocusedSheetContent({
  sections,
  onActionPressed,
  ...tracking
}: ActionsFocusedSheetContentProps & TrackingProps) {
  const { context, report } = useReport(tracking, {});
  const watched = sections.map((section, group) => ({
    ...section,
    items: section.items.map((item, index) => ({
      ...item,
      onPress() {
        item.onPress();
        report?.({ ...context, componentValue: `${group}.${index}` });
      },
    })),
  }));
  return <PlainActionsFocusedSheetContent sections={watched} onActionPressed={onActionPressed} />;
}

/** Toasts whose actions are reported when they are pressed. */
export function useShowToast(): ToastOperations {
  const { trackOnPress } = useTracking({
    onPress: { ...press, componentType: ComponentType.Toast },
  });
  const plain = usePlainShowToast();
  return useMemo(() => {
    const watch =
      <Result,>(show: (...toast: ToastArguments) => Result) =>
      (...[message, second, third]: ToastArguments) => {
        const { action, resolvedOptions } = resolveParams(second, third);
        if (!action) return show(message, resolvedOptions);
        const onPress = () => {
          trackOnPress(toTrackingContext(action));
          return action.onPress?.();
        };
        return show(message, { ...action, onPress }, resolvedOptions);
      };
    return {
      showSuccessToast: watch(plain.showSuccessToast),
      showErrorToast: watch(plain.showErrorToast),
      showInfoToast: watch(plain.showInfoToast),
      showMagicToast: watch(plain.showMagicToast),
      showLoadingToast(...toast) {
        const handle = watch(plain.showLoadingToast)(...toast);
        return {
          loadingSucceeded: watch(handle.loadingSucceeded),
          loadingFailed: watch(handle.loadingFailed),
        };
      },
      hideToast: plain.hideToast,
    };
  }, [plain, trackOnPress]);
}
