import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { inOwnWindow } from '../app-state/ownWindows';
import { debouncePresses } from '../debounce/debouncePresses';
import type { DateDialog, DateDialogReport } from './dateDialog';

const ask = (options: Parameters<DateDialog['open']>[0]) =>
  new Promise<DateDialogReport>((resolve, reject) =>
    DateTimePickerAndroid.open({
      ...options,
      onValueChange: (_event, date) => resolve({ type: 'set', date }),
      onDismiss: () => resolve({ type: 'dismissed' }),
      onError: reject,
    }),
  );

export const dateDialog: DateDialog = {
  open: (options) => inOwnWindow(() => ask(options)).finally(debouncePresses),
};
