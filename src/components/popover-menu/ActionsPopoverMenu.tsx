import {
  ANIMATION_DURATION_OUT,
  Box,
  type GlyphName,
  Text,
  type TrackingProps,
  useSinglePress,
} from '@ledgora/design-kit';
import { criticalInk, type SpacingKey } from '@ledgora/design-tokens';
import { Fragment, type ReactNode, type RefObject, useRef, useState } from 'react';
import type { HostInstance } from 'react-native';
import { Icon } from '#components/icons';
import { Divider } from '#components/list';
import { SinglePressable } from '#components/tracked-pressable';
import { Popover } from './Popover';

export interface MenuAction extends TrackingProps {
  id: string;
  icon: GlyphName;
  label: string;
  tone?: 'default' | 'critical';
  /** Called after the menu has closed. */
  onPress: () => void;
  accessibilityLabel?: string;
}

interface Activator {
  active: boolean;
  toggle(): void;
  close(): void;
  /** The view next to which the menu opens. */
  anchorRef: RefObject<HostInstance | null>;
}

interface ActionsPopoverMenuProps {
  /** The label for screen readers, the same as the button's. */
  label: string;
  actions: readonly MenuAction[];
  renderActivator: (activator: Activator) => ReactNode;
  spacing?: SpacingKey;
}

const tones = {
  default: { icon: 'icon', pressed: 'bg-fill-tertiary', text: 'text' },
  critical: { icon: 'icon-critical', pressed: 'bg-surface-critical', text: criticalInk },
} as const;

const steps: Record<string, (from: number, count: number) => number> = {
  ArrowDown: (from, count) => (from + 1) % count,
  ArrowUp: (from, count) => (from <= 0 ? count : from) - 1,
  Home: () => 0,
  End: (_from, count) => count - 1,
};
const itemsOf = (menu: HTMLElement) => [...menu.querySelectorAll<HTMLElement>('[role="menuitem"]')];
/**
 * In a browser the arrow keys move between the items, as in any menu. On a phone the system handles
 * that.
 */
const arrowKeys: object =
  process.env.EXPO_OS === 'web'
    ? {
        ref: (menu: HTMLElement | null) => menu && itemsOf(menu)[0]?.focus({ preventScroll: true }),
        onKeyDown(event: KeyboardEvent) {
          const step = steps[event.key];
          if (!step) return;
          event.preventDefault();
          const items = itemsOf(event.currentTarget as HTMLElement);
          items[step(items.indexOf(document.activeElement as HTMLElement), items.length)]?.focus();
        },
      }
    : {};

/** A menu with a few actions that opens at a button. */
export function ActionsPopoverMenu({
  label,
  actions,
  renderActivator,
  spacing = '100',
}: ActionsPopoverMenuProps) {
  const [active, setActive] = useState(false);
  const [contentHeight, setContentHeight] = useState(0);
  const anchorRef = useRef<HostInstance>(null);
  const close = () => setActive(false);
  // The lock is in the menu, since its items are unmounted: a reopened menu ignores presses until
  // the last action has ended.
  const { press: choose } = useSinglePress(async (act: MenuAction['onPress']) => {
    close();
    await new Promise((resolve) => setTimeout(resolve, ANIMATION_DURATION_OUT));
    await act();
  });

  return (
    <Popover
      active={active}
      label={label}
      anchorRef={anchorRef}
      contentHeight={contentHeight}
      spacing={spacing}
      onClose={close}
      activator={renderActivator({ active, close, anchorRef, toggle: () => setActive(!active) })}
    >
      <Box
        role="menu"
        {...arrowKeys}
        onLayout={({ nativeEvent }) => setContentHeight(Math.ceil(nativeEvent.layout.height))}
      >
        {actions.map(({ id, icon, label, tone = 'default', onPress, ...item }, i) => (
          <Fragment key={id}>
            {i > 0 && <Divider />}
            <SinglePressable
              accessibilityLabel={label}
              {...item}
              accessibilityRole="menuitem"
              onPress={() => choose(onPress)}
            >
              {({ pressed }) => (
                <Box
                  flexDirection="row"
                  alignItems="center"
                  gap="200"
                  paddingHorizontal="300"
                  paddingVertical="200"
                  backgroundColor={pressed ? tones[tone].pressed : undefined}
                >
                  <Icon type={icon} color={tones[tone].icon} />
                  <Text variant="body" color={tones[tone].text} flexShrink={1}>
                    {label}
                  </Text>
                </Box>
              )}
            </SinglePressable>
          </Fragment>
        ))}
      </Box>
    </Popover>
  );
}
