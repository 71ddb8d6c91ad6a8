/*
 * Shows tabs in a horizontal list and, beside it, one invisible adjustable control that stands for
 * all of them. Touches go to the tabs; the keyboard and screen readers use the control, whose
 * steps go through select. The selected tab belongs to the owner: the bar reports a choice through
 * onTabPress and shows it once selectedTab changes. Each tab records its width on layout, and if
 * scrolling is wanted, a short timer later turns these widths into a scroll offset.
 */
import type { SpacingKey } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { announce, useDeviceValue, windowSize } from '@ledgora/platform';
import { useEffect, useRef } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import { Box } from '../box';
import { useIdlingResourceCallback } from '../harness/idling';
import { useSafeAreaInsets } from '../layout/safeArea';
import { offsetToTab } from './offsetToTab';
import { tabBarStrings } from './strings';
import { Tab, type TabItem } from './Tab';

const SCROLL_DELAY_MS = 50;
const SETTLED_AFTER_MS = 1000;
/**
 * Sets how many tabs the first render holds: a window 390 wide gives 390 / 70, rounded up to 6.
 */
const MIN_TAB_WIDTH = 70;
const marginsAbove = { underline: '100', rounded: '200', square: '300' } as const;

export interface TabBarProps {
  tabItems: readonly TabItem[];
  /** The id of the selected tab. */
  selectedTab?: string;
  onTabPress: (item: TabItem, index: number) => void;
  paddingBottom?: SpacingKey;
  /** Brings the selected tab to the middle. */
  scrollToSelectedTab?: boolean;
  scrollToSelectedTabAnimated?: boolean;
  accessibilityLabel?: string;
  darkTabs?: boolean;
  tabEdgeStyle?: keyof typeof marginsAbove;
}

/** Tabs side by side, as many as there are. For a screen reader it is one control with a value. */
export function TabBar({
  tabItems,
  selectedTab,
  onTabPress,
  paddingBottom = '300',
  scrollToSelectedTab = false,
  scrollToSelectedTabAnimated = true,
  accessibilityLabel,
  darkTabs = false,
  tabEdgeStyle = 'square',
}: TabBarProps) {
  const [i18n] = useI18n(tabBarStrings);
  const { width: windowWidth } = useDeviceValue(windowSize);
  const { left, right } = useSafeAreaInsets();
  const list = useRef<FlatList<TabItem>>(null);
  // A ref and not state, so that measuring a tab does not render the bar again.
  const widths = useRef(new Map<string, number>());
  // This is -1 if no tab matches, which turns off both scrolling and stepping.
  const selectedIndex = tabItems.findIndex(({ id }) => id === selectedTab);
  const selectedTitle = tabItems[selectedIndex]?.title;
  const selectedText = (tabTitle: string) => i18n.translate('Accessibility.selected', { tabTitle });

  // A new tabItems array starts this again even if its contents are equal, so owners should keep
  // the array stable.
  useEffect(() => {
    if (!scrollToSelectedTab || selectedIndex < 0) return;
    const timer = setTimeout(() => {
      // Read only when the timer fires, so that layouts arriving during the delay count; a tab not
      // laid out yet gives undefined.
      const known = tabItems.map(({ id }) => widths.current.get(id));
      list.current?.scrollToOffset({
        offset: offsetToTab(selectedIndex, known, windowWidth),
        animated: scrollToSelectedTabAnimated,
      });
    }, SCROLL_DELAY_MS);
    return () => clearTimeout(timer);
  }, [scrollToSelectedTab, scrollToSelectedTabAnimated, selectedIndex, tabItems, windowWidth]);

  const settled = useIdlingResourceCallback();
  // Calls settled a fixed time after mounting, whether or not a scroll took place.
  useEffect(() => {
    const timer = setTimeout(settled, SETTLED_AFTER_MS);
    return () => clearTimeout(timer);
  }, [settled]);

  const select = (index: number) => {
    // Without a selection, one step forward from -1 would be index 0 and choose the first tab. An
    // index beyond either end finds no item, so there is no wrapping and no announcement.
    const item = selectedIndex < 0 ? undefined : tabItems[index];
    if (!item) return;
    announce(selectedText(item.title));
    onTabPress(item, index);
  };
  const isRounded = tabEdgeStyle === 'rounded';
  const isUnderlined = tabEdgeStyle === 'underline';
  // The space between two tabs is the left padding of the second, smaller for rounded tabs.
  const paddingLeft = (index: number) => {
    if (index === 0) return '400';
    return isRounded ? '050' : '200';
  };

  return (
    <Box marginTop={marginsAbove[tabEdgeStyle]} marginBottom={paddingBottom}>
      {/* Beside the tabs, not around them: browsers ignore buttons inside an adjustable control. */}
      <Box
        pointerEvents="none"
        style={StyleSheet.absoluteFill}
        accessible
        accessibilityRole="adjustable"
        accessibilityLabel={accessibilityLabel}
        aria-valuetext={selectedTitle ? selectedText(selectedTitle) : undefined}
        aria-valuemin={1}
        aria-valuemax={tabItems.length}
        aria-valuenow={selectedIndex + 1}
        tabIndex={0}
        onKeyDown={({ nativeEvent }) => {
          const step = steps[nativeEvent.key];
          if (step) select(selectedIndex + step);
        }}
        accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
        // Upwards means towards the first tab.
        onAccessibilityAction={({ nativeEvent }) =>
          select(selectedIndex + (nativeEvent.actionName === 'increment' ? -1 : 1))
        }
      />
      <Box
        {...hidden}
        borderBottomWidth={isUnderlined ? 1 : undefined}
        borderBottomColor={isUnderlined ? 'border' : undefined}
      >
        <FlatList
          ref={list}
          horizontal
          // Browsers let the keyboard focus anything that scrolls, even if it is hidden from screen
          // readers.
          tabIndex={-1}
          data={tabItems}
          keyExtractor={({ id }) => id}
          showsHorizontalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          initialNumToRender={Math.ceil(windowWidth / MIN_TAB_WIDTH)}
          windowSize={2}
          contentContainerStyle={{ paddingLeft: left, paddingRight: right }}
          renderItem={({ item, index }) => (
            <Tab
              item={item}
              testID={item.testID}
              isSelected={index === selectedIndex}
              onPress={() => onTabPress(item, index)}
              darkStyling={darkTabs}
              roundedEdges={isRounded}
              underlineStyle={isUnderlined}
              onLayout={({ nativeEvent }) => widths.current.set(item.id, nativeEvent.layout.width)}
              paddingLeft={paddingLeft(index)}
              paddingRight={index === tabItems.length - 1 && !isRounded ? '400' : undefined}
            />
          )}
        />
      </Box>
    </Box>
  );
}

/**
 * Other keys give undefined and are ignored. The left arrow goes to the previous tab, as the
 * increment action does.
 */
const steps: Record<string, number | undefined> = { ArrowLeft: -1, ArrowRight: 1 };
/**
 * Android's screen reader heeds the first property, browsers the second; otherwise the tabs would
 * be read in addition to the control.
 */
const hidden = { importantForAccessibility: 'no-hide-descendants', 'aria-hidden': true } as const;
