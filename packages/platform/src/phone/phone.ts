/** What the app asks instead of react-native's Platform: the browser stands in for an Android phone. */
export const phone = {
  os: 'android' as const,
  select<T>(choices: { android?: T; default?: T }): T | undefined {
    return 'android' in choices ? choices.android : choices.default;
  },
};
