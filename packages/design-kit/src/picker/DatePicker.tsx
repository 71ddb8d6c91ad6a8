import { useTheme } from '@ledgora/design-tokens';
import { DateStyle, useI18n } from '@ledgora/i18n';
import { type DateDialogOptions, dateDialog } from '@ledgora/platform';
import { Box } from '../box';
import { BaseButton } from '../button';
import { useTextScaleSettings } from '../layout/useTextScaleSettings';
import { Text } from '../text';
import { PickerBox, PickerSubsection } from './PickerBox';
import { dateBasePickerStrings } from './strings';

const styles = {
  date: DateStyle.Short,
  time: DateStyle.Time,
  'date-time': DateStyle.DateTime,
} as const;

export interface DateBasePickerProps {
  mode?: keyof typeof styles;
  /** By default the current time. */
  value?: Date;
  /** Called without a date if the dialog returns none. */
  onChange: (date?: Date) => void;
  minimumDate?: Date;
  maximumDate?: Date;
}

/** A button that shows a date or a time, and opens a dialog to change it. */
export function DateBasePicker({
  mode,
  value = new Date(),
  onChange,
  minimumDate,
  maximumDate,
}: DateBasePickerProps) {
  const [i18n] = useI18n(dateBasePickerStrings);
  const textColor = useTheme().colors['text-highlight'];

  const ask = (asked: DateDialogOptions['mode'], start: Date, label: string) =>
    dateDialog.open({
      value: start,
      mode: asked,
      display: asked === 'time' ? 'clock' : 'calendar',
      minimumDate,
      maximumDate,
      positiveButton: { label, textColor },
      negativeButton: { textColor },
    });
  const choose = async () => {
    const done = i18n.translate('DateBasePicker.done');
    const asksForBoth = mode === 'date-time';
    let report = await ask(
      mode === 'time' ? 'time' : 'date',
      value,
      asksForBoth ? i18n.translate('DateBasePicker.next') : done,
    );
    if (asksForBoth && report.type === 'set' && report.date)
      report = await ask('time', report.date, done);
    if (report.type === 'set') onChange(report.date);
  };
  return (
    <BaseButton emphasis="low" onPress={() => void choose()}>
      {mode && i18n.formatDate(value, { style: styles[mode], calendar: 'gregory' })}
    </BaseButton>
  );
}

export interface DatePickerProps extends DateBasePickerProps {
  title: string;
  error?: string;
  helperText?: string;
}

/** A date picker in a frame with a title. */
export function DatePicker({ title, error, helperText, ...date }: DatePickerProps) {
  const { flexDirection, isAccessibleFontScale } = useTextScaleSettings();
  return (
    <Box>
      <PickerBox error={error} alignItems="flex-start">
        <Box
          flex={1}
          flexDirection={flexDirection()}
          alignItems={isAccessibleFontScale ? 'flex-start' : 'center'}
        >
          <Text variant="body-md" flexGrow={1} flexShrink={1} marginVertical={8.5}>
            {title}
          </Text>
          <DateBasePicker {...date} />
        </Box>
      </PickerBox>
      <PickerSubsection error={error} helperText={helperText} />
    </Box>
  );
}
