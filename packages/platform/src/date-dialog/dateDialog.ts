export interface DateDialogOptions {
  value: Date;
  mode: 'date' | 'time';
  display: 'calendar' | 'clock';
  minimumDate?: Date;
  maximumDate?: Date;
  positiveButton: { label: string; textColor: string };
  /** Its label is the system's own. */
  negativeButton: { textColor: string };
}

export interface DateDialogReport {
  type: 'set' | 'dismissed';
  date?: Date;
}

/** The system's dialog in which people choose a day, or a time of day. */
export interface DateDialog {
  open(options: DateDialogOptions): Promise<DateDialogReport>;
}
export declare const dateDialog: DateDialog;
