import type { DateDialog } from './dateDialog';
import { drawDateDialogs } from './drawDateDialogs';
import { dateDialogs } from './simulatedDateDialog';

if (globalThis.document) drawDateDialogs();

export const dateDialog: DateDialog = {
  open: (options) =>
    new Promise((report) => {
      if (dateDialogs.shown.get()) dateDialogs.cancel();
      dateDialogs.shown.set({ ...options, report });
    }),
};
