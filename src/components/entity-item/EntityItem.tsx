import {
  ariaState,
  Box,
  ComponentType,
  InteractionType,
  type TrackingProps,
  useTextScaleSettings,
  useTracking,
} from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { isValidElement, type ReactNode, useMemo } from 'react';
import type { AccessibilityState, PressableProps } from 'react-native';
import Swipeable from 'react-native-gesture-handler/ReanimatedSwipeable';
import { type SharedValue, useSharedValue } from 'react-native-reanimated';
import type { IconButtonProps } from '#components/icons';
import { ListInteractionReporter, RowDivider, useListItemPresentation } from '#components/list';
import { SinglePressable } from '#components/tracked-pressable';
import type { RouteParams } from '#core/navigation';
import { DeleteAffordance, DragHandle } from './editing';
import { SwipeActions } from './SwipeActions';
import {
  Actions,
  Content,
  contentLabel,
  Description,
  Leading,
  readSlots,
  Title,
  Trailing,
} from './slots';
import { entityItemStrings } from './strings';
import { useSwipe } from './useSwipe';

export interface EntityItemProps
  extends TrackingProps,
    Pick<
      PressableProps,
      | 'onPress'
      | 'onLongPress'
      | 'onPressIn'
      | 'onPressOut'
      | 'accessibilityLabel'
      | 'accessibilityHint'
      | 'testID'
    > {
  children?: ReactNode;
  /** The page that a press opens: its code is fetched while the finger is still down. */
  opens?: keyof RouteParams;
  /** The list is being edited: the row offers to be deleted. */
  deletable?: boolean;
  onDeletePress?: () => void;
  disabled?: boolean;
  /** Shows a handle; the list moves the row. */
  draggable?: boolean;
  hideDivider?: boolean;
  showTopDivider?: boolean;
  /** Closes a swiped row whenever it changes. */
  swipeResetKey?: unknown;
  accessibilityState?: AccessibilityState;
}

/** One entity in a list: an account, a recipient, a store. A swipe reveals its actions. */
function EntityRow(props: EntityItemProps) {
  const { children, disabled = false, swipeResetKey, testID } = props;
  const { actions, ...slots } = useMemo(() => readSlots(children), [children]);
  const hasActions = actions.length > 0;
  const translation = useSharedValue(0);
  const { isSwiped, open, swipeable, focus } = useSwipe(hasActions, swipeResetKey);
  const row = (
    <RowSurface
      {...props}
      {...slots}
      actions={actions}
      isSwiped={isSwiped}
      translation={translation}
      onRevealActions={hasActions ? open : undefined}
    />
  );
  return (
    <Box paddingHorizontal="200" testID={testID}>
      {hasActions ? (
        <Swipeable
          {...swipeable}
          enabled={!disabled}
          friction={1}
          overshootRight={false}
          animationOptions={untilItStands}
          containerStyle={visible}
          childrenContainerStyle={visible}
          renderRightActions={(_progress, moved) => (
            <SwipeActions actions={actions} translation={moved} mirror={translation} {...focus} />
          )}
        >
          {row}
        </Swipeable>
      ) : (
        row
      )}
    </Box>
  );
}
const visible = { overflow: 'visible' } as const;
/** Ends the spring earlier: its last, invisible movements would block presses for as long again. */
const untilItStands = { energyThreshold: 1e-4 };

interface RowSurfaceProps extends EntityItemProps, ReturnType<typeof readSlots> {
  isSwiped: boolean;
  translation: SharedValue<number>;
  onRevealActions?: () => void;
}

function RowSurface(props: RowSurfaceProps) {
  const { disabled = false, deletable = false, draggable = false } = props;
  const onPress = disabled || deletable || draggable ? undefined : props.onPress;
  const onLongPress = disabled || deletable ? undefined : props.onLongPress;
  const isPressable = !!onPress || !!onLongPress;
  const [i18n] = useI18n(entityItemStrings);
  const { borderRadii } = useValtrioTheme();

  const accessibility = {
    accessible: true,
    accessibilityLabel: props.accessibilityLabel || contentLabel(props.content),
    accessibilityHint: deletable
      ? i18n.translate('EntityItem.deletingHint')
      : props.accessibilityHint,
    accessibilityState: { ...props.accessibilityState, disabled },
    ...useAccessibilityActions(
      props.actions,
      deletable && !disabled ? (props.onRevealActions ?? props.onDeletePress) : undefined,
    ),
  };
  if (!isPressable)
    return (
      <Box
        {...accessibility}
        {...ariaState(accessibility.accessibilityState)}
        // Screen readers announce "disabled" only for rows that could otherwise be pressed.
        role={disabled && props.onPress ? 'button' : undefined}
      >
        <RowContent {...props} isPressed={false} />
      </Box>
    );
  return (
    <SinglePressable
      {...accessibility}
      disabled={disabled}
      // The focus outline is drawn inside the row, since rounded cards would cut it off.
      style={{ borderRadius: borderRadii['rounded-md'], outlineOffset: -2 }}
      // The end of a swipe and the tap that closes the row are no presses.
      onPress={props.isSwiped ? undefined : onPress}
      onLongPress={props.isSwiped ? undefined : onLongPress}
      onPressIn={props.onPressIn}
      onPressOut={props.onPressOut}
      opens={props.opens}
      componentType={ComponentType.ListItem}
      trackingContext={props.trackingContext}
      trackingName={props.trackingName}
      disableTracking={props.disableTracking}
    >
      {({ pressed }) => <RowContent {...props} isPressed={pressed} />}
    </SinglePressable>
  );
}

/**
 * Offers the row's actions to screen readers, whose users can't swipe the row. `onActivate` is for a double tap on a row
 * that can't be pressed.
 */
function useAccessibilityActions(actions: readonly ReactNode[], onActivate?: () => void) {
  const { trackPress } = useTracking({
    press: { componentType: ComponentType.Button, interactionType: InteractionType.Press },
  });
  const enabled = actions.flatMap((action) =>
    isValidElement<IconButtonProps>(action) &&
    action.props.accessibilityLabel &&
    !action.props.disabled
      ? [action.props]
      : [],
  );
  if (enabled.length === 0 && !onActivate) return {};
  return {
    accessibilityActions: [
      ...(onActivate ? [{ name: 'activate' }] : []),
      ...enabled.map(({ accessibilityLabel: label }) => ({ name: label, label })),
    ],
    onAccessibilityAction({ nativeEvent }: { nativeEvent: { actionName: string } }) {
      if (nativeEvent.actionName === 'activate') return onActivate?.();
      const action = enabled.find(
        ({ accessibilityLabel }) => accessibilityLabel === nativeEvent.actionName,
      );
      if (!action) return;
      const { trackingContext, trackingName, disableTracking } = action;
      trackPress({ trackingContext, trackingName, disableTracking });
      (action.onPress as (() => void) | undefined)?.();
    },
  };
}

function RowContent({
  leading,
  content,
  trailing,
  isPressed,
  isSwiped,
  disabled = false,
  deletable = false,
  draggable = false,
  hideDivider = false,
  showTopDivider = false,
  onDeletePress,
  onRevealActions,
  translation,
}: RowSurfaceProps & { isPressed: boolean }) {
  const { spacing, dimensions } = useValtrioTheme();
  const side = dimensions.avatarLarge;
  const line = {
    left: spacing['200'] + side + spacing['400'] + (deletable ? dimensions.iconMedium : 0),
    right: spacing['200'],
  };
  const { isAccessibleFontScale } = useTextScaleSettings();
  const { hideBottomDivider, hideTopDivider } = useListItemPresentation();
  const isActive = isPressed || isSwiped;

  return (
    <Box flexDirection="row" alignItems="center">
      <ListInteractionReporter type="press" active={isPressed} />
      {deletable && (
        <DeleteAffordance
          disabled={disabled}
          onPress={onRevealActions ?? onDeletePress}
          revealsActions={!!onRevealActions}
        />
      )}
      <Box
        flex={1}
        flexDirection="row"
        alignItems="center"
        gap="400"
        padding="200"
        borderRadius="rounded-md"
        overflow="hidden"
        opacity={disabled ? 0.5 : 1}
        backgroundColor={isActive ? 'surface-sunken' : undefined}
      >
        {leading.length > 0 && (
          <Box width={side} height={side} alignItems="center" justifyContent="center">
            {leading}
          </Box>
        )}
        <Box
          flex={1}
          flexDirection={isAccessibleFontScale ? 'column' : 'row'}
          justifyContent="center"
          gap={isAccessibleFontScale ? '050' : '400'}
        >
          <Box flex={isAccessibleFontScale ? undefined : 1} justifyContent="center" gap="050">
            {content}
          </Box>
          {trailing.length > 0 && <Box justifyContent="center">{trailing}</Box>}
        </Box>
      </Box>
      {draggable && <DragHandle translation={translation} disabled={disabled} />}
      <RowDivider {...line} isHidden={isActive || hideDivider || hideBottomDivider} />
      {showTopDivider && (
        <RowDivider {...line} edge="top" isHidden={isActive || hideDivider || hideTopDivider} />
      )}
    </Box>
  );
}

export const EntityItem = Object.assign(EntityRow, {
  Actions,
  Content,
  Description,
  Leading,
  Title,
  Trailing,
});
