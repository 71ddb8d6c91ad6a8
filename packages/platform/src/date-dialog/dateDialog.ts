export interface DateDialogOptions {
  value: Date;
  mode: 'date' | 'time';
  display: 'calendar' | 'clock';
  minimumDate?: Date;
  maximumDate?: Date;
  positiveButton: { label: string; textColor: string };
  /** The system provides its label. */
  negativeButton: { textColor: string };
}

export interface DateDialogReport {
  type: 'set' | 'dismissed';
  date?: Date;
}

/** The system's dialog for choosing a date or a time. */
export interface DateDialog {
  open(options: DateDialogOptions): Promise<DateDialogReport>;
}
export declare const dateDialog: DateDialog;
