import { screenCornerRadius } from '#components/screen';
import { halfSheet } from '#core/navigation';

/** The look of sheets about accounts. Their lower corners match those of the display. */
export const accountSheet = {
  ...halfSheet,
  options(theme: Parameters<typeof halfSheet.options>[0]) {
    const options = halfSheet.options(theme);
    const radius = screenCornerRadius || theme.borderRadii['rounded-lg'];
    return {
      ...options,
      contentStyle: {
        ...options.contentStyle,
        overflow: 'hidden' as const,
        borderBottomLeftRadius: radius,
        borderBottomRightRadius: radius,
      },
    };
  },
} as const;
