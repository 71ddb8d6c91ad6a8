import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { inOwnWindow } from '../app-state/ownWindows';
import type { DateDialog } from './dateDialog';

export const dateDialog: DateDialog = {
  open: (options) =>
    inOwnWindow(
      () =>
        new Promise((resolve, reject) =>
          DateTimePickerAndroid.open({
            ...options,
            onValueChange: (_event, date) => resolve({ type: 'set', date }),
            onDismiss: () => resolve({ type: 'dismissed' }),
            onError: reject,
          }),
        ),
    ),
};
