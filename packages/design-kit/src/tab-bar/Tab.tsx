/*
 * Draws one tab: an optional icon, the title and an optional count, in the colours and spacing
 * that useTabBarStyles gives for the chosen style. Tab works out which variant applies, Count
 * formats the number and decides between plain text and a badge, and TabCountBadge draws the
 * badge. Selection is not stored here; a press only hands the item back to the owner.
 */
import { type ColorKey, useTheme } from '@ledgora/design-tokens';
import { useNormalizeNumber } from '@ledgora/i18n';
import { Box, type BoxProps } from '../box';
import { type GlyphName, Icon } from '../icons';
import { BaseText } from '../text';
import { Touchable } from '../touchable';
import { type TabStyle, useTabBarStyles } from './tabBarStyles';

export interface TabItem {
  /**
   * Has to be unique within a TabBar, which uses it as list key, as key of the measured width and
   * to find the selected tab.
   */
  id: string;
  title: string;
  /**
   * Not read by Tab itself; TabBar passes it on as a property of the outer box.
   */
  testID?: string;
  icon?: GlyphName;
  count?: number;
  /** Draws the count as a badge; "alert" in critical colours. */
  countBadgeType?: string;
}

/**
 * Box properties go to the box around the touchable, so padding given here is a gap beside the
 * pressable area, and a layout measured here includes it.
 */
export interface TabProps extends BoxProps {
  item: TabItem;
  isSelected: boolean;
  onPress: (item: TabItem) => void;
  darkStyling?: boolean;
  roundedEdges?: boolean;
  underlineStyle?: boolean;
}

export function Tab({
  item,
  isSelected,
  onPress,
  darkStyling = false,
  roundedEdges = false,
  underlineStyle = false,
  ...box
}: TabProps) {
  const { spacing } = useTheme();
  const look = useTabBarStyles(darkStyling, roundedEdges, underlineStyle);
  // The look holds pairs of colours: index 0 for an unselected tab, 1 for the selected one.
  const state = isSelected ? 1 : 0;
  // A count of 0 never gets a badge: it appears as a plain 0, whereas an undefined count shows
  // nothing.
  const hasBadge = !!item.count && !!item.countBadgeType;
  const more = roundedEdges ? spacing['100'] : 0;
  // Pressing changes the border colour of a selected tab only.
  const borderColor = (pressed: boolean) => {
    if (!isSelected) return 'border';
    return pressed ? 'bg-fill-brand-active' : 'bg-fill-brand';
  };
  return (
    <Box justifyContent="center" {...box}>
      <Touchable
        accessibilityRole="tab"
        accessibilityState={{ selected: isSelected }}
        // The bar as a whole is what the keyboard reaches.
        tabIndex={-1}
        hitSlop={{ top: 10, bottom: 10 }}
        onPress={() => onPress(item)}
      >
        {({ pressed }) => (
          <Box
            flexDirection="row"
            alignItems="center"
            overflow="hidden"
            borderRadius={look.radius}
            backgroundColor={(pressed ? look.pressedBackground : look.background)[state]}
            {...(look.hasBorder && { borderWidth: 1, borderColor: borderColor(pressed) })}
            paddingVertical={underlineStyle ? '400' : roundedEdges ? '050' : '100'}
            paddingStart={(spacing[look.paddingStart] ?? 0) + more}
            paddingEnd={
              (spacing[hasBadge ? look.paddingEndWithBadge : look.paddingEnd] ?? 0) + more
            }
          >
            {item.icon && (
              <Box marginRight="100">
                <Icon type={item.icon} size="small" color={look.icon[state]} />
              </Box>
            )}
            <BaseText variant={look.textVariant} color={look.title[state]} marginVertical="100">
              {item.title}
            </BaseText>
            {item.count !== undefined && (
              <Count
                look={look}
                value={item.count}
                badgeType={hasBadge ? item.countBadgeType : undefined}
                color={look.count[hasBadge ? 0 : state]}
              />
            )}
            {isSelected && look.indicator && (
              <Box
                position="absolute"
                bottom={0}
                left={0}
                right={0}
                height={2}
                backgroundColor={look.indicator}
              />
            )}
          </Box>
        )}
      </Touchable>
    </Box>
  );
}

function Count({
  look,
  value,
  badgeType,
  color,
}: {
  look: TabStyle;
  value: number;
  /**
   * Undefined draws the number as plain text in the text variant of the title.
   */
  badgeType?: string;
  /**
   * With a badge this is the colour of the unselected state, even on the selected tab, because the
   * badge brings its own background.
   */
  color: ColorKey;
}) {
  const { formatNumber } = useNormalizeNumber();
  const text = formatNumber(value);
  return (
    <Box marginStart={look.countMargin}>
      {badgeType ? (
        <TabCountBadge
          text={text}
          countBadgeType={badgeType}
          backgroundColor={look.badgeBackground}
          textColor={color}
        />
      ) : (
        <BaseText variant={look.textVariant} color={color}>
          {text}
        </BaseText>
      )}
    </Box>
  );
}

function TabCountBadge({
  text,
  countBadgeType,
  backgroundColor,
  textColor,
}: {
  text: string;
  countBadgeType: string;
  backgroundColor: ColorKey;
  textColor: ColorKey;
}) {
  // Only the exact word "alert" brings the critical colours, which then replace the ones passed
  // in; other types all look alike.
  const isAlert = countBadgeType === 'alert';
  return (
    // The badge's own colours let those of a selected tab shine through.
    <Box borderRadius="regular" backgroundColor="bg">
      <Box
        alignItems="center"
        paddingHorizontal="100"
        minWidth={16}
        borderRadius="regular"
        backgroundColor={isAlert ? 'bg-fill-critical-secondary' : backgroundColor}
      >
        <BaseText variant="body-xs" color={isAlert ? 'text-critical' : textColor}>
          {text}
        </BaseText>
      </Box>
    </Box>
  );
}
