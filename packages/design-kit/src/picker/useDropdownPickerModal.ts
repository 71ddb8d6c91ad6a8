import { StackActions } from '@react-navigation/native';
import { useSafeNavigation } from '../text-field';
import type { PickerItem, PickerSection } from './items';

export interface DropdownPickerModalParams {
  items?: readonly PickerItem[];
  sections?: readonly PickerSection[];
  dropdownLabel?: string;
  selected?: PickerItem;
  onChangeSelected: (item: PickerItem) => void;
  autofocusSearch?: boolean;
}

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      DropdownPickerModal: DropdownPickerModalParams;
    }
  }
}

export function useDropdownPickerModal() {
  const navigation = useSafeNavigation();
  return {
    showDropdownPickerModal: (params: DropdownPickerModalParams) =>
      navigation?.dispatch(StackActions.push('DropdownPickerModal', params)),
  };
}
