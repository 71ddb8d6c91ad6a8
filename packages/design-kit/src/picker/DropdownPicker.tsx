import { useTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import type { ReactNode } from 'react';
import { Box } from '../box';
import { Icon } from '../icons';
import { Text } from '../text';
import { Touchable } from '../touchable';
import { getPlainItems, type PickerItem, type PickerSection } from './items';
import { MenuButton } from './MenuButton';
import { PickerBox, PickerSubsection } from './PickerBox';
import { PickerSelectIcon } from './PickerSelectIcon';
import { dropdownPickerStrings } from './strings';
import { useDropdownPickerModal } from './useDropdownPickerModal';

/** More than these are easier to search than to scroll. */
const MAX_MENU_ITEMS = 12;
const noItem: PickerItem = { value: '', label: '' };

export interface DropdownPickerProps {
  label: string;
  items?: readonly PickerItem[];
  /** Used instead of `items`. */
  sections?: readonly PickerSection[];
  /** The value of the chosen item. */
  selected?: string;
  /** Called with an item whose texts are empty when the field is cleared. */
  onChange: (item: PickerItem) => void;
  error?: string;
  helperText?: string;
  disabled?: boolean;
  /** Lets the empty field look empty, instead of showing its first item. */
  optional?: boolean;
  autofocusSearch?: boolean;
  testID?: string;
  showClearButton?: boolean;
}

/** Chooses one item from a menu or, if there are many, on a screen with a search. */
export function DropdownPicker({
  label,
  items,
  sections,
  selected,
  onChange,
  error,
  helperText,
  disabled = false,
  optional = false,
  autofocusSearch = true,
  testID,
  showClearButton = false,
}: DropdownPickerProps) {
  const { showDropdownPickerModal } = useDropdownPickerModal();
  const plainItems = getPlainItems(items, sections);
  const opensInModal = plainItems.length > MAX_MENU_ITEMS || !!sections?.length;
  // The menu can't show sections, so it ignores even an empty array of them.
  const offered = opensInModal ? plainItems : (items ?? []);
  if (offered.length === 0) return null;

  const chosen = selected ? offered.find((item) => item.value === selected) : undefined;
  const isClearable = !!chosen && showClearButton;
  const drawFrame = (isMenuOpen: boolean) => (
    <PickerBox focused={isMenuOpen} error={error} disabled={disabled}>
      <Box flex={1}>
        <Texts
          label={label}
          value={chosen?.label ?? (optional ? undefined : offered[0]?.label)}
          disabled={disabled}
        />
      </Box>
      {/* The clear button is shown in its place. */}
      <Box marginVertical="200" opacity={isClearable ? 0 : 1}>
        <PickerSelectIcon
          focused={isMenuOpen}
          opensInModal={opensInModal}
          color={disabled ? 'icon-disabled' : 'icon'}
        />
      </Box>
    </PickerBox>
  );
  const withClearButton = (field: ReactNode) => (
    <Box>
      <Box>
        {field}
        {isClearable && <ClearButton disabled={disabled} onPress={() => onChange(noItem)} />}
      </Box>
      <PickerSubsection error={error} helperText={helperText} />
    </Box>
  );

  if (opensInModal)
    return withClearButton(
      <Touchable
        disabled={disabled}
        testID={testID}
        onPress={() =>
          showDropdownPickerModal({
            items,
            sections,
            dropdownLabel: label,
            selected: chosen,
            onChangeSelected: onChange,
            autofocusSearch,
          })
        }
      >
        {drawFrame(false)}
      </Touchable>,
    );

  return withClearButton(
    <MenuButton
      items={offered}
      selectedValue={selected}
      onChoose={onChange}
      disabled={disabled}
      accessibilityLabel={chosen ? `${label} ${chosen.label}` : label}
    >
      {drawFrame}
    </MenuButton>,
  );
}

function Texts({ label, value, disabled }: { label: string; value?: string; disabled: boolean }) {
  const secondaryColor = disabled ? 'text-disabled' : 'text-secondary';
  if (value === undefined)
    return (
      <Text variant="body-md" color={secondaryColor} numberOfLines={1} maxFontSizeMultiplier={2}>
        {label}
      </Text>
    );
  return (
    <>
      <Text variant="body-xs" color={secondaryColor}>
        {label}
      </Text>
      <Text
        variant="body-md"
        color={disabled ? 'text-disabled' : 'text'}
        numberOfLines={1}
        maxFontSizeMultiplier={2}
      >
        {value}
      </Text>
    </>
  );
}

/** Beside the field's own button, not in it: the system's menu takes every touch on what it hangs from. */
function ClearButton({ disabled, onPress }: { disabled: boolean; onPress(): void }) {
  const [i18n] = useI18n(dropdownPickerStrings);
  const { spacing } = useTheme();
  return (
    <Box position="absolute" top={0} bottom={0} right={spacing['300']} justifyContent="center">
      <Touchable
        accessibilityLabel={i18n.translate('DropdownPicker.clear')}
        hitSlop={spacing['400']}
        disabled={disabled}
        onPress={onPress}
      >
        <Icon type="x-circle" size="medium" color={disabled ? 'icon-disabled' : 'icon'} />
      </Touchable>
    </Box>
  );
}
