import { windowSize } from '@ledgora/platform';
import { ModalWindow } from '@ledgora/platform/components';
import { type ReactNode, useRef, useState } from 'react';
import { type HostInstance, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Box } from '../box';
import { type GlyphName, Icon } from '../icons';
import { Divider } from '../layout/Divider';
import { useSafeAreaInsets } from '../layout/safeArea';
import { Text } from '../text';
import { Touchable, useSinglePress } from '../touchable';

export interface MenuAction {
  title?: string;
  icon?: GlyphName;
  destructive?: boolean;
  disabled?: boolean;
  onPress?: () => void;
  /** A group of further actions below this one's title. */
  items?: MenuAction[];
}

export interface Menu {
  title?: string;
  items: MenuAction[];
}

interface Place {
  top?: number;
  bottom?: number;
  left: number;
  maxHeight: number;
}

const WIDTH = 250;
const MARGIN = 12;
const GAP = 4;

function MenuRows({ items, close }: { items: MenuAction[]; close(): void }) {
  return items.map((item, index) =>
    item.items && !item.onPress ? (
      <View key={index}>
        {index > 0 && <Divider />}
        {item.title && (
          <Text variant="body-xs" color="text-secondary" padding="300" paddingBottom="100">
            {item.title}
          </Text>
        )}
        <MenuRows items={item.items} close={close} />
      </View>
    ) : (
      <Touchable
        key={index}
        accessibilityRole="menuitem"
        disabled={item.disabled}
        highlight
        onPress={() => {
          close();
          item.onPress?.();
        }}
      >
        <Box flexDirection="row" alignItems="center" gap="300" padding="300" minHeight={44}>
          <Text
            variant="body-md"
            flex={1}
            color={item.disabled ? 'text-disabled' : item.destructive ? 'text-critical' : 'text'}
          >
            {item.title ?? ''}
          </Text>
          {item.icon && (
            <Icon type={item.icon} color={item.destructive ? 'icon-critical' : 'icon'} />
          )}
        </Box>
      </Touchable>
    ),
  );
}

/** A short list of actions that drops from the element that opens it. */
export function PullDownMenu({
  title,
  items,
  label = title,
  children,
}: Menu & {
  /** The menu's name for screen readers in a browser. */
  label?: string;
  hitSlop?: number;
  children: (menu: { openMenu: () => void }) => ReactNode;
}) {
  const anchor = useRef<HostInstance>(null);
  const insets = useSafeAreaInsets();
  const [place, setPlace] = useState<Place>();
  const close = () => setPlace(undefined);
  const { press: pressBackdrop } = useSinglePress(close);

  const openMenu = () =>
    anchor.current?.measureInWindow((x, y, width, height) => {
      const screen = windowSize.get();
      const left = Math.min(Math.max(MARGIN, x + width - WIDTH), screen.width - WIDTH - MARGIN);
      // The menu opens towards the side with more room.
      if (y + height / 2 < screen.height / 2) {
        const top = y + height + GAP;
        setPlace({ top, left, maxHeight: screen.height - insets.bottom - MARGIN - top });
      } else {
        const bottom = screen.height - y + GAP;
        setPlace({ bottom, left, maxHeight: screen.height - insets.top - MARGIN - bottom });
      }
    });

  return (
    <View ref={anchor} collapsable={false}>
      {children({ openMenu })}
      <ModalWindow visible={!!place} label={label} onRequestClose={close}>
        <Pressable
          style={StyleSheet.absoluteFill}
          onPress={() => pressBackdrop()}
          accessible={false}
          importantForAccessibility="no"
        />
        <Box
          accessibilityRole="menu"
          position="absolute"
          width={WIDTH}
          backgroundColor="surface-elevated-strong"
          borderRadius="large"
          overflow="hidden"
          style={[place, { boxShadow: '0 8px 28px rgba(0, 0, 0, 0.18)' }]}
        >
          <ScrollView>
            {title && (
              <Text variant="body-xs" color="text-secondary" padding="300" paddingBottom="100">
                {title}
              </Text>
            )}
            <MenuRows items={items} close={close} />
          </ScrollView>
        </Box>
      </ModalWindow>
    </View>
  );
}
