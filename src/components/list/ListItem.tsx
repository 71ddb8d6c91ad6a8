import {
  Box,
  ComponentType,
  InteractionType,
  Text,
  Touchable,
  type TrackingProps,
  usePressGate,
  useSinglePress,
  useTracking,
} from '@ledgora/design-kit';
import { type ColorKey, useValtrioTheme } from '@ledgora/design-tokens';
import {
  Children,
  createContext,
  isValidElement,
  type PropsWithChildren,
  type ReactNode,
  useContext,
  useMemo,
} from 'react';
import type { GestureResponderEvent, PressableProps } from 'react-native';
import { PRESS_DELAY_MS } from '#components/tracked-pressable';
import { RowDivider } from './Divider';
import { ListInteractionReporter, useListItemPresentation } from './rowContexts';

type Density = 'default' | 'compact';
type LeadingSize = 'medium' | 'large';

export interface ListItemProps
  extends TrackingProps,
    Pick<
      PressableProps,
      | 'onPressIn'
      | 'onPressOut'
      | 'accessibilityLabel'
      | 'accessibilityHint'
      | 'accessibilityRole'
      | 'accessibilityState'
      | 'testID'
    > {
  children?: ReactNode;
  disabled?: boolean;
  density?: Density;
  hideDivider?: boolean;
  onPress?: (event: GestureResponderEvent) => void;
  onLongPress?: () => void;
}

const ListItemContext = createContext({ pressed: false, disabled: false });
export const useListItemContext = () => useContext(ListItemContext);

const avatarSides = { medium: 'avatarMedium', large: 'avatarLarge' } as const;
const press = { componentType: ComponentType.ListItem, interactionType: InteractionType.Press };
const longPress = { ...press, interactionType: InteractionType.LongPress };

/** A plain row, with any content. The kit's `ListItem` is made of fixed parts. */
function ListItemRow({
  children,
  disabled = false,
  density = 'default',
  hideDivider = false,
  onPress,
  onLongPress,
  onPressIn,
  onPressOut,
  accessibilityLabel,
  accessibilityHint,
  accessibilityRole,
  accessibilityState,
  testID,
  ...tracking
}: ListItemProps) {
  const { trackPress, trackLongPress } = useTracking({ press, longPress });
  // Inside `useSinglePress`: a press that the gate ignores must not lock out the next one.
  const gated = usePressGate({
    onPress(event) {
      trackPress(tracking);
      return onPress?.(event);
    },
  });
  const { press: pressOnce } = useSinglePress(gated);
  const { borderRadii } = useValtrioTheme();
  const body = { disabled, density, hideDivider };

  if (!onPress && !onLongPress)
    return (
      <Box
        testID={testID}
        accessibilityLabel={accessibilityLabel}
        accessibilityHint={accessibilityHint}
        accessibilityRole={accessibilityRole}
      >
        <ListItemBody {...body} pressed={false}>
          {children}
        </ListItemBody>
      </Box>
    );
  return (
    <Touchable
      disableTracking
      throttlingDisabled
      testID={testID}
      disabled={disabled}
      // The focus outline lies inside the row, since a rounded card would cut it off.
      style={{ borderRadius: borderRadii['rounded-md'], outlineOffset: -2 }}
      accessibilityRole={accessibilityRole ?? 'button'}
      accessibilityLabel={accessibilityLabel}
      accessibilityHint={accessibilityHint}
      accessibilityState={{ ...accessibilityState, disabled }}
      pressDelayMs={PRESS_DELAY_MS}
      onPressIn={onPressIn}
      onPressOut={onPressOut}
      onPress={onPress && pressOnce}
      onLongPress={
        onLongPress &&
        (() => {
          trackLongPress(tracking);
          onLongPress();
        })
      }
    >
      {({ pressed }) => (
        <ListItemBody {...body} pressed={pressed}>
          {children}
        </ListItemBody>
      )}
    </Touchable>
  );
}

interface ListItemBodyProps {
  disabled: boolean;
  density: Density;
  hideDivider: boolean;
  pressed: boolean;
}

function ListItemBody({
  children,
  disabled,
  density,
  hideDivider,
  pressed,
}: PropsWithChildren<ListItemBodyProps>) {
  const { spacing, dimensions } = useValtrioTheme();
  const { hideBottomDivider } = useListItemPresentation();
  const context = useMemo(() => ({ pressed, disabled }), [pressed, disabled]);

  const leading = Children.toArray(children).find(
    (child) => isValidElement<{ size?: LeadingSize }>(child) && child.type === Leading,
  );
  const size = (isValidElement<{ size?: LeadingSize }>(leading) && leading.props.size) || 'medium';
  const side = dimensions[avatarSides[size]];
  const isCompact = size === 'large' && density === 'compact';
  const gap = isCompact ? '400' : '200';
  const paddingVertical = isCompact ? '200' : '300';

  return (
    <ListItemContext value={context}>
      <ListInteractionReporter type="press" active={pressed} />
      <Box paddingHorizontal="200">
        <Box
          flexDirection="row"
          alignItems="center"
          gap={gap}
          paddingHorizontal="200"
          paddingVertical={paddingVertical}
          minHeight={side + 2 * spacing[paddingVertical]}
          opacity={disabled ? 0.5 : 1}
          borderRadius="rounded-sm"
          overflow="hidden"
          backgroundColor={pressed ? 'surface-sunken' : undefined}
        >
          {children}
        </Box>
        <RowDivider
          isHidden={hideDivider || hideBottomDivider || pressed}
          left={spacing['400'] + (leading ? side + spacing[gap] : 0)}
          right={spacing['400']}
        />
      </Box>
    </ListItemContext>
  );
}

function Leading({ children, size = 'medium' }: PropsWithChildren<{ size?: LeadingSize }>) {
  const side = useValtrioTheme().dimensions[avatarSides[size]];
  return (
    <Box minWidth={side} minHeight={side} alignItems="center" justifyContent="center">
      {children}
    </Box>
  );
}

const Content = ({ children }: PropsWithChildren) => (
  <Box flex={1} justifyContent="center">
    {children}
  </Box>
);

const Title = ({ title, color = 'text' }: { title: string; color?: ColorKey }) => (
  <Text variant="body+" color={color}>
    {title}
  </Text>
);

const Summary = ({ text }: { text: string }) => (
  <Text variant="bodySmall" color="text-secondary">
    {text}
  </Text>
);

const Trailing = ({ children }: PropsWithChildren) => (
  <Box flexDirection="row" alignItems="center" gap="100">
    {children}
  </Box>
);

export const ListItem = Object.assign(ListItemRow, { Leading, Content, Title, Summary, Trailing });
