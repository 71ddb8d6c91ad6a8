import { useValtrioTheme } from '@ledgora/design-tokens';
import { useScreenFooterHeight } from '#components/screen';

/** Keeps the last row clear of the tab bar and of the search bar above it. */
export const useTimelineBottomInset = (searchBarInset: number) =>
  useScreenFooterHeight() + searchBarInset + useValtrioTheme().spacing['400'];
