import { defineStrings } from '@ledgora/i18n';

export const dateBasePickerStrings = defineStrings('DateBasePicker.android_1dkjl77', {
  DateBasePicker: { next: 'Next', done: 'Done' },
});

export const dropdownPickerModalStrings = defineStrings('DropdownPickerModalScreen_goi9xt', {
  Header: { ButtonBack: 'Back', DefaultTitle: 'Select an option' },
  Search: { Placeholder: 'Search' },
});

export const dropdownPickerStrings = defineStrings('DropdownPicker_6k2wnd', {
  DropdownPicker: { clear: 'Clear' },
});
