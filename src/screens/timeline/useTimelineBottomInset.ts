import { useValtrioTheme } from '@ledgora/design-tokens';
import { useScreenFooterHeight } from '#components/screen';

/** Keeps the last row above the tab bar and the search bar. */
export const useTimelineBottomInset = (searchBarInset: number) =>
  useScreenFooterHeight() + searchBarInset + useValtrioTheme().spacing['400'];
