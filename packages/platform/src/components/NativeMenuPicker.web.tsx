import {
  Fragment,
  type KeyboardEvent,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import { type HostInstance, Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { fontScaleLeftToApp } from '../accessibility/accessibility';
import { acceptsPress, debouncePresses } from '../debounce/debouncePresses';
import { useDeviceValue } from '../deviceValue';
import { windowSize } from '../window/window';
import { ModalWindow } from './ModalWindow';
import type { NativeMenuItem, NativeMenuPickerProps } from './NativeMenuPicker';

const MARGIN = 8;
const MIN_WIDTH = 112;

/** Drawn as Android does: over its anchor, with one list at a time. */
export function NativeMenuPicker({
  ref,
  items,
  sections = [],
  selectedItemValue,
  onActionPress,
  onMenuStateChange,
  disabled = false,
  pickerAccessibilityLabel,
  style,
  children,
}: NativeMenuPickerProps) {
  const anchor = useRef<HostInstance>(null);
  const list = useRef<HostInstance>(null);
  const [isOpen, setOpen] = useState(false);
  const [place, setPlace] = useState<object>({ top: MARGIN, right: MARGIN });
  const [submenu, setSubmenu] = useState<NativeMenuItem>();
  const textScale = useDeviceValue(fontScaleLeftToApp);

  const show = (isMenuOpen: boolean) => {
    setOpen(isMenuOpen);
    setSubmenu(undefined);
    onMenuStateChange?.({ nativeEvent: { isMenuOpen } });
  };
  const launchMenu = () => {
    if (disabled || isOpen || !acceptsPress()) return;
    show(true);
    anchor.current?.measureInWindow((x, y, width, height) => {
      const screen = windowSize.get();
      const across =
        x + width / 2 < screen.width / 2
          ? { left: Math.max(x, MARGIN) }
          : { right: Math.max(screen.width - x - width, MARGIN) };
      // The menu opens towards the side with more room.
      const isUpper = y + height / 2 < screen.height / 2;
      const room = isUpper ? screen.height - y : y + height;
      setPlace({
        ...across,
        ...(isUpper
          ? { top: Math.max(y, MARGIN) }
          : { bottom: Math.max(screen.height - y - height, MARGIN) }),
        maxWidth: screen.width - 2 * MARGIN,
        maxHeight: room - MARGIN,
      });
    });
  };
  useImperativeHandle(ref, () => ({ launchMenu }));

  // biome-ignore lint/correctness/useExhaustiveDependencies: a submenu is a list of its own
  useEffect(() => {
    if (!isOpen || !globalThis.document) return;
    // Waits for the menu's window, which takes the focus when it opens.
    const frame = requestAnimationFrame(() => {
      const menu = list.current as unknown as HTMLElement | null;
      const chosen = menu?.querySelector<HTMLElement>('[aria-checked="true"]');
      (chosen ?? menu?.querySelector<HTMLElement>(anyItem))?.focus();
    });
    return () => cancelAnimationFrame(frame);
  }, [isOpen, submenu]);

  const choose = (item: NativeMenuItem) => {
    if (!acceptsPress()) return;
    if (item.submenu?.length) {
      // The submenu's rows appear in the place of the pressed one.
      debouncePresses();
      return setSubmenu(item);
    }
    show(false);
    onActionPress?.({ nativeEvent: { value: item.value } });
  };
  const draw = (item: NativeMenuItem) => (
    <Pressable
      key={item.value}
      // React Native has no role for a choice in a menu.
      role={(item.submenu?.length ? 'menuitem' : 'menuitemradio') as 'menuitem'}
      aria-checked={item.submenu?.length ? undefined : item.value === selectedItemValue}
      aria-haspopup={item.submenu?.length ? 'menu' : undefined}
      onPress={() => choose(item)}
      style={({ pressed }) => [styles.item, pressed && styles.pressed]}
    >
      <Text style={[styles.label, { fontSize: 16 * textScale }]}>{item.label}</Text>
      <Text aria-hidden style={{ fontSize: 16 * textScale }}>
        {item.submenu?.length ? '▸' : item.value === selectedItemValue ? '✓' : ''}
      </Text>
    </Pressable>
  );
  const title = (text: string) => (
    <Text role="heading" style={[styles.title, { fontSize: 14 * textScale }]}>
      {text}
    </Text>
  );

  return (
    <View ref={anchor} style={style}>
      <Pressable tabIndex={-1} disabled={disabled} onPress={launchMenu}>
        {children}
      </Pressable>
      <ModalWindow
        visible={isOpen}
        label={pickerAccessibilityLabel}
        onRequestClose={() => show(false)}
      >
        <Pressable
          aria-hidden
          tabIndex={-1}
          style={StyleSheet.absoluteFill}
          onPress={() => acceptsPress() && show(false)}
        />
        <View
          ref={list}
          role="menu"
          aria-label={pickerAccessibilityLabel}
          style={[styles.menu, place]}
          {...arrowKeys}
        >
          <ScrollView>
            {submenu ? (
              <>
                {title(submenu.label)}
                {submenu.submenu?.map(draw)}
              </>
            ) : (
              <>
                {items.map(draw)}
                {sections.map((section) => (
                  <Fragment key={section.title}>
                    {title(section.title)}
                    {section.items.map(draw)}
                  </Fragment>
                ))}
              </>
            )}
          </ScrollView>
        </View>
      </ModalWindow>
    </View>
  );
}

const anyItem = '[role^="menuitem"]';

/** Up and down lead from item to item. */
const arrowKeys = {
  onKeyDown(event: KeyboardEvent) {
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    if (!step) return;
    event.preventDefault();
    const all = [...event.currentTarget.querySelectorAll<HTMLElement>(anyItem)];
    const next = all.indexOf(document.activeElement as HTMLElement) + step;
    all.at(next % all.length)?.focus();
  },
} as object;

const styles = StyleSheet.create({
  menu: {
    position: 'absolute',
    minWidth: MIN_WIDTH,
    paddingVertical: 8,
    borderRadius: 4,
    backgroundColor: '#f3f3f7',
    boxShadow: '0 4px 12px rgba(0, 0, 0, 0.3)',
  },
  item: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 24,
    minHeight: 48,
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  pressed: { backgroundColor: 'rgba(27, 27, 31, 0.1)' },
  label: { flexShrink: 1, color: '#1b1b1f' },
  title: { paddingHorizontal: 16, paddingVertical: 8, color: '#45464f' },
});
