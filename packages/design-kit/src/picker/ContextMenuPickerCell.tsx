import type { ColorKey } from '@ledgora/design-tokens';
import { Cell, type CellProps } from '../cell';
import { type IconOrImage, pictureOf } from '../icons';
import type { PickerItem, PickerSection } from './items';
import { MenuButton } from './MenuButton';
import { PickerSelectIcon } from './PickerSelectIcon';

type Passed =
  | 'style'
  | 'safeAreaEdges'
  | 'testID'
  | 'defaultBackgroundColor'
  | 'pressedBackgroundColor'
  | 'selectedBackgroundColor'
  | 'selectedPressedBackgroundColor';

export interface ContextMenuPickerCellProps
  extends Pick<
    CellProps,
    Passed | 'accessibilityLabel' | 'accessibilityHint' | 'accessibilityValue'
  > {
  label: string;
  labelColor?: ColorKey;
  subtitle?: string;
  subtitleColor?: ColorKey;
  icon?: IconOrImage;
  items?: readonly PickerItem[];
  sections?: readonly PickerSection[];
  selectedValue?: string;
  onSelect: (item: PickerItem) => void;
  disabled?: boolean;
  maxSubtitleLines?: number;
  numberOfLines?: number;
}

/** A cell that opens a menu. */
export function ContextMenuPickerCell({
  label,
  labelColor = 'text',
  subtitle,
  subtitleColor = 'text-secondary',
  icon,
  items = [],
  sections,
  selectedValue,
  onSelect,
  disabled = false,
  accessibilityLabel = label,
  accessibilityHint,
  accessibilityValue = subtitle ? { text: subtitle } : undefined,
  maxSubtitleLines,
  numberOfLines,
  ...cell
}: ContextMenuPickerCellProps) {
  const iconColor = disabled ? 'icon-disabled' : 'icon';
  return (
    <MenuButton
      items={items}
      sections={sections}
      selectedValue={selectedValue}
      onChoose={onSelect}
      disabled={disabled}
      accessibilityLabel={accessibilityLabel}
      accessibilityHint={accessibilityHint}
      accessibilityValue={accessibilityValue}
    >
      {(isMenuOpen) => (
        <Cell
          {...cell}
          disabled={disabled}
          contentAlignment="flex-start"
          icon={icon ? { ...pictureOf(icon), color: iconColor } : undefined}
          accessory={<PickerSelectIcon focused={isMenuOpen} color={iconColor} />}
        >
          <Cell.Labels
            color={disabled ? 'text-disabled' : labelColor}
            subtitle={subtitle}
            subtitleColor={disabled ? 'text-disabled' : subtitleColor}
            maxSubtitleLines={maxSubtitleLines}
            numberOfLines={numberOfLines}
            ellipsizeMode="tail"
          >
            {label}
          </Cell.Labels>
        </Cell>
      )}
    </MenuButton>
  );
}
