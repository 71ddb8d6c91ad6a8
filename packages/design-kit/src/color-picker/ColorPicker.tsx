/*
 * Lets the user pick a colour in a sheet, from a grid or by typing hex digits. `ColorPicker` keeps
 * the choice as a draft: the grid, the field and the clear button all write to the same state,
 * valid or not, and the caller hears of it only when the sheet is dismissed. The launcher adds a
 * preview that opens the sheet, and holds only whether it is visible. Null means no colour
 * throughout.
 */
import { useI18n } from '@ledgora/i18n';
import { type RefObject, useRef, useState } from 'react';
import { type HostInstance, View } from 'react-native';
import { Box } from '../box';
import { IconButton } from '../icon-button';
import { Icon } from '../icons';
import { useKeyboardOffset } from '../layout/useKeyboardOffset';
import { ScrollView } from '../scroll-view';
import { FocusedSheet } from '../sheet';
import { TextField } from '../text-field';
import { Touchable } from '../touchable';
import { Colors, type ColorValue, hexIsLight, isValidColor } from './colors';
import { colorPickerPanelStrings, colorPickerStrings } from './strings';

export interface ColorPickerProps {
  /** Selected at first, and again if the user leaves an invalid colour. */
  initialColor: ColorValue;
  /** Called once, when the sheet closes. */
  onChange: (color: ColorValue) => void;
  originRef?: RefObject<HostInstance | null>;
  visible: boolean;
}

/** At half its height the keyboard covers the field. */
const sheetSizes = ['large'] as const;

/** A sheet with many colours and a field for any other one. */
export function ColorPicker({ initialColor, onChange, originRef, visible }: ColorPickerProps) {
  const [i18n] = useI18n(colorPickerStrings);
  // Takes `initialColor` on the first render only; a later change of the prop leaves the draft
  // alone.
  const [selected, setSelected] = useState(initialColor);
  return (
    <FocusedSheet
      visible={visible}
      originRef={originRef}
      sheetSizes={sheetSizes}
      title={i18n.translate('colorPicker.title')}
      onDismiss={() => {
        // Null passes as a real choice, while an invalid text falls back: with #0062FE at first,
        // "#d0d" gives #0062FE. An emptied field leaves "#", which isn't null and so has to pass
        // the validity check too.
        const result = !selected || isValidColor(selected) ? selected : initialColor;
        // The state outlives the closed sheet, so without this a rejected text would be back when
        // it opens again.
        setSelected(result);
        onChange(result);
      }}
    >
      <ColorPickerPanel
        selectedColor={selected}
        onColorChange={setSelected}
        isValid={isValidColor(selected)}
      />
    </FocusedSheet>
  );
}

/** Shows a colour, and opens the picker for another one. */
export function ColorPickerLauncher({ initialColor, onChange }: Omit<ColorPickerProps, 'visible'>) {
  const [i18n] = useI18n(colorPickerStrings);
  const [visible, setVisible] = useState(false);
  const origin = useRef<HostInstance>(null);
  // `collapsable` is off because Android may otherwise drop a view that only does layout, and the
  // ref would have no native view to point to.
  return (
    <View ref={origin} collapsable={false} style={{ alignSelf: 'flex-start' }}>
      <Touchable
        accessibilityLabel={i18n.translate('colorPicker.title')}
        onPress={() => setVisible(true)}
      >
        <ColorPreview color={initialColor} isValid={isValidColor(initialColor)} />
      </Touchable>
      <ColorPicker
        initialColor={initialColor}
        originRef={origin}
        visible={visible}
        onChange={(color) => {
          // The sheet's visibility is controlled from here, so it has to be turned off when the
          // sheet reports its dismissal.
          setVisible(false);
          onChange(color);
        }}
      />
    </View>
  );
}

interface PreviewProps {
  color: ColorValue;
  isValid: boolean;
  width?: number;
}

/**
 * Half the width as radius makes a circle, 20 for the default 40. The icon for no colour or an
 * invalid one takes the same width, so the field beside it doesn't move while the user types.
 */
export const ColorPreview = ({ color, isValid, width = 40 }: PreviewProps) =>
  isValid && color ? (
    <Box
      width={width}
      height={width}
      borderRadius={width / 2}
      borderWidth={1}
      borderColor="border-disabled"
      style={{ backgroundColor: color }}
    />
  ) : (
    <Box width={width} alignItems="center">
      <Icon type="color-none" size="medium" />
    </Box>
  );

interface PanelProps {
  selectedColor: ColorValue;
  onColorChange: (color: ColorValue) => void;
  isValid: boolean;
}

/**
 * The field shows the colour without its "#" and puts it back on each change: #0062FE appears as
 * 0062FE, and typing d0 stores "#d0". Half-typed values therefore pass through the state, and
 * `isValid` keeps the preview from drawing them.
 */
function ColorPickerPanel({ selectedColor, onColorChange, isValid }: PanelProps) {
  const [i18n] = useI18n(colorPickerPanelStrings);
  const covered = useKeyboardOffset();
  // "handled" lets a tap on a swatch select it while the keyboard is open; by default the first
  // tap would only close the keyboard.
  return (
    <ScrollView keyboardShouldPersistTaps="handled">
      {/* Not in `contentContainerStyle`: inside a sheet, the scroll view sets its bottom padding. */}
      <Box padding="400" marginBottom={covered}>
        <Box flexDirection="row" alignItems="center" marginBottom="600">
          <ColorPreview color={selectedColor} isValid={isValid} />
          <Box flex={1} marginStart="400" marginEnd="400">
            <TextField
              label={i18n.translate('colorPicker.textField.label')}
              prefix="#"
              maxLength={6}
              autoCapitalize="characters"
              autoCorrect={false}
              autoComplete="off"
              value={selectedColor?.replace('#', '') ?? ''}
              onChange={(text) => onColorChange(`#${text}`)}
            />
          </Box>
          <IconButton
            type="x-circle"
            accessibilityLabel={i18n.translate('colorPicker.clear')}
            disabled={!selectedColor}
            onPress={() => onColorChange(null)}
          />
        </Box>
        <ColorGrid selectedColor={selectedColor} setSelectedColor={onColorChange} />
      </Box>
    </ScrollView>
  );
}

interface GridProps {
  selectedColor: ColorValue;
  /**
   * Takes no null: the grid can only set a colour, and clearing is left to the button above it.
   */
  setSelectedColor: (color: string) => void;
}

/**
 * The colours serve as keys, so they must be unique within a row, and the first ones among the
 * rows. A swatch is marked only if its string is identical to the selected one.
 */
const ColorGrid = ({ selectedColor, setSelectedColor }: GridProps) =>
  Colors.map((row) => (
    <Box key={row[0]} flexDirection="row">
      {row.map((color) => (
        <Swatch
          key={color}
          color={color}
          isSelected={color === selectedColor}
          onPress={() => setSelectedColor(color)}
        />
      ))}
    </Box>
  ));

/**
 * One square of the grid. `flex` shares the row's width equally and `aspectRatio` derives the
 * height from it. The check mark ignores the user's text size, because the square doesn't grow
 * with it, and its colour depends on how light the swatch is, so that it stands out.
 */
function Swatch({
  color,
  isSelected,
  onPress,
}: {
  color: string;
  isSelected: boolean;
  onPress(): void;
}) {
  return (
    <Touchable
      accessibilityLabel={color}
      accessibilityState={{ selected: isSelected }}
      onPress={onPress}
      style={{
        flex: 1,
        aspectRatio: 1,
        alignItems: 'center',
        justifyContent: 'center',
        // Each colour overlaps its neighbours, so that no seam shows.
        marginRight: -1,
        marginBottom: -1,
        backgroundColor: color,
      }}
    >
      {isSelected && (
        <Icon
          type="check"
          size="android-system"
          fontScaling={false}
          color={hexIsLight(color) ? 'icon-hover' : 'text-brand-on-bg-fill'}
        />
      )}
    </Touchable>
  );
}
