import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import type { DateDialog } from './dateDialog';

export const dateDialog: DateDialog = {
  open: (options) =>
    new Promise((resolve, reject) =>
      DateTimePickerAndroid.open({
        ...options,
        onValueChange: (_event, date) => resolve({ type: 'set', date }),
        onDismiss: () => resolve({ type: 'dismissed' }),
        onError: reject,
      }),
    ),
};
