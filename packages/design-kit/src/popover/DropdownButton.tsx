import { useTheme } from '@ledgora/design-tokens';
import { useState } from 'react';
import { Box } from '../box';
import { BaseButton, type BaseButtonProps } from '../button';
import { Cell } from '../cell';
import { Icon, type IconOrImage, pictureOf } from '../icons';
import { useTextScaleSettings } from '../layout/useTextScaleSettings';
import { Touchable } from '../touchable';
import { Popover, type PopoverProps } from './Popover';

export interface DropdownItem {
  content: string;
  onAction: () => void;
  disabled?: boolean;
  destructive?: boolean;
  icon?: IconOrImage;
}

export interface DropdownButtonProps
  extends Pick<
    BaseButtonProps,
    | 'children'
    | 'onPress'
    | 'disabled'
    | 'emphasis'
    | 'icon'
    | 'accessibilityLabel'
    | 'accessibilityHint'
  > {
  items: readonly DropdownItem[];
  /** The screen reader's name for the part that opens the menu. */
  dropdownAccessibilityLabel?: string;
  popoverSpacing?: PopoverProps['spacing'];
}

const TITLE = 'body-md/medium';

function colorsFor({ emphasis, disabled }: Pick<DropdownButtonProps, 'emphasis' | 'disabled'>) {
  if (disabled)
    return {
      background: 'bg-fill-disabled',
      active: 'bg-fill-disabled',
      border: 'bg-fill-disabled',
      icon: 'icon-disabled',
    } as const;
  if (emphasis === 'high')
    return {
      background: 'bg-fill-brand',
      active: 'bg-fill-brand-active',
      border: 'bg-fill-brand-active',
      icon: 'icon-inverse',
    } as const;
  return {
    background: 'bg-fill',
    active: 'bg-fill-active',
    border: 'border',
    icon: 'icon',
  } as const;
}

/** A button with a menu of further actions at its end. */
export function DropdownButton({
  items,
  disabled = false,
  emphasis = 'medium',
  dropdownAccessibilityLabel,
  popoverSpacing = '200',
  ...button
}: DropdownButtonProps) {
  const { borderWidth, dimensions, spacing, textVariants } = useTheme();
  const { fontScale } = useTextScaleSettings();
  const [active, setActive] = useState(false);
  const close = () => setActive(false);
  const colors = colorsFor({ emphasis, disabled });
  // The part that opens the menu is as wide as a button with one line is high.
  const lineHeight = Math.max(
    textVariants['body-sm/semibold'].lineHeight,
    button.icon ? dimensions.iconMedium : 0,
  );
  const chevronWidth = lineHeight * fontScale + (emphasis === 'low' ? 0 : 2 * spacing['300']);
  const rowHeight = textVariants[TITLE].lineHeight * fontScale + spacing['400'];

  return (
    <Popover
      active={active}
      label={dropdownAccessibilityLabel}
      onClose={close}
      spacing={popoverSpacing}
      contentHeight={items.length && items.length * rowHeight + spacing['400']}
      activator={
        <Box>
          <BaseButton
            {...button}
            emphasis={emphasis}
            disabled={disabled}
            coveredAtEnd={chevronWidth + spacing['200']}
          />
          <Touchable
            accessibilityLabel={dropdownAccessibilityLabel}
            accessibilityState={{ expanded: active, disabled }}
            aria-haspopup="menu"
            disabled={disabled}
            // The user may open the menu again right after it has closed.
            throttlingDisabled
            onPress={() => setActive(!active)}
            style={{ position: 'absolute', top: 0, bottom: 0, right: 0, width: chevronWidth }}
          >
            {({ pressed }) => (
              <Box
                flex={1}
                alignItems="center"
                justifyContent="center"
                backgroundColor={pressed || active ? colors.active : colors.background}
                borderColor={colors.border}
                borderWidth={borderWidth.normal}
                borderTopRightRadius="medium"
                borderBottomRightRadius="medium"
              >
                <Icon
                  type={active ? 'ChevronUpIcon' : 'ChevronDownIcon'}
                  size="small"
                  color={colors.icon}
                />
              </Box>
            )}
          </Touchable>
        </Box>
      }
    >
      {items.map((item, index) => (
        <DropdownRow
          key={item.content}
          {...item}
          isFirst={index === 0}
          isLast={index === items.length - 1}
          onAction={() => {
            item.onAction();
            close();
          }}
        />
      ))}
    </Popover>
  );
}

function DropdownRow({
  content,
  onAction,
  disabled,
  destructive,
  icon,
  isFirst,
  isLast,
}: DropdownItem & { isFirst: boolean; isLast: boolean }) {
  return (
    <Box
      testID={`dropdown-item-${content}`}
      overflow="hidden"
      borderTopLeftRadius={isFirst ? 'large' : undefined}
      borderTopRightRadius={isFirst ? 'large' : undefined}
      borderBottomLeftRadius={isLast ? 'large' : undefined}
      borderBottomRightRadius={isLast ? 'large' : undefined}
    >
      <Cell
        accessibilityRole="button"
        disabled={disabled}
        onPress={onAction}
        titleVariant={TITLE}
        // Always on one line, even in large type, since the panel is placed by its expected height.
        boxFlexDirection="row"
        paddingTop={isFirst ? '400' : '200'}
        paddingBottom={isLast ? '400' : '200'}
        icon={
          icon ? { ...pictureOf(icon), color: destructive ? 'icon-critical' : 'icon' } : undefined
        }
      >
        <Cell.Labels
          color={destructive ? 'text-critical' : 'text'}
          numberOfLines={1}
          ellipsizeMode="tail"
        >
          {content}
        </Cell.Labels>
      </Cell>
    </Box>
  );
}
