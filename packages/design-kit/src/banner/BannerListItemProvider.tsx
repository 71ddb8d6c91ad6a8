import type { ColorKey } from '@ledgora/design-tokens';
import { Box } from '../box';
import { createListItemProvider } from '../list';
import { Banner } from '../tracked';
import type { BannerProps } from './Banner';

type BannerRow = BannerProps & { backgroundColor?: ColorKey };

function getSize({ title, body, action }: BannerRow) {
  const text = typeof body === 'string' ? 32 + (body.length / 50) * 25 : 0;
  return 32 + (title ? 44 : 0) + text + (action ? 32 : 0);
}

/** Lets lists show banners among their rows. */
export const BannerListItemProvider = createListItemProvider<BannerRow, BannerRow>({
  Component: ({ backgroundColor, ...banner }) => (
    <Box backgroundColor={backgroundColor}>
      <Banner {...banner} />
    </Box>
  ),
  optOutOfSafeArea: true,
  getType: () => 'aurelinBanner',
  getSize,
  createPropsFromData: (row) => row,
});
