import { getFormSheetContentStyle } from '#core/navigation';

/** Half the screen at first; dragged up, all of it. */
export const switchSheet = {
  navigationType: 'modal',
  presentationStyle: 'formSheet',
  options: (theme: Parameters<typeof getFormSheetContentStyle>[0]) => ({
    sheetAllowedDetents: [0.5, 1],
    sheetInitialDetentIndex: 0,
    contentStyle: getFormSheetContentStyle(theme),
  }),
} as const;
