import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { settle } from '../settling/settling';
import type { DateDialog, DateDialogReport } from './dateDialog';

export const dateDialog: DateDialog = {
  open: (options) =>
    new Promise<DateDialogReport>((resolve, reject) =>
      DateTimePickerAndroid.open({
        ...options,
        onValueChange: (_event, date) => resolve({ type: 'set', date }),
        onDismiss: () => resolve({ type: 'dismissed' }),
        onError: reject,
      }),
    ).finally(settle),
};
