import { openWindowFor } from '../app-state/simulatedAppState';
import { createSetting } from '../simulator/setting';
import type { DateDialogOptions, DateDialogReport } from './dateDialog';

interface OpenDialog extends DateDialogOptions {
  report(report: DateDialogReport): void;
}
const shown = createSetting<OpenDialog | null>(null, null);
openWindowFor(shown, (dialog) => dialog !== null);

const end = (report: DateDialogReport) => {
  const dialog = shown.get();
  if (!dialog) throw new Error('No date dialog is open.');
  shown.set(null);
  dialog.report(report);
};

export const dateDialogs = {
  /** The open dialog. */
  shown,
  choose: (date: Date) => end({ type: 'set', date }),
  cancel: () => end({ type: 'dismissed' }),
};
