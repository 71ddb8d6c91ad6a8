import { defineStrings } from '@ledgora/i18n';

export const screenDataStrings = defineStrings('ScreenData_k4w9ze', {
  refreshFailed: "Couldn't refresh. This may be out of date.",
  nextPageFailed: "Couldn't load more",
  nextPageRetry: 'Retry',
});
