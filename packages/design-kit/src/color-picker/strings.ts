import { defineStrings } from '@ledgora/i18n';

export const colorPickerStrings = defineStrings('ColorPicker.android_9iqeai', {
  colorPicker: { title: 'Select color' },
});

export const colorPickerPanelStrings = defineStrings('ColorPickerPanel_1kt9eko', {
  colorPicker: { textField: { label: 'Hex color' }, clear: 'Clear' },
});
