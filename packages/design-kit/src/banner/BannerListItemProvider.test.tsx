import { render, screen } from '@testing-library/react-native';
import { List } from '../list';
import { KitTestRoot } from '../testRoot';
import { Text } from '../text';
import { BannerListItemProvider } from './BannerListItemProvider';

test('a list inside the provider shows banners among its own rows', () => {
  const notice = { kind: 'notice', data: { type: 'warning', title: 'Banks are closed' } };
  render(
    <BannerListItemProvider type="notice">
      <List data={['Monday', notice]} renderItem={({ item }) => <Text>{`${item}`}</Text>} />
    </BannerListItemProvider>,
    { wrapper: KitTestRoot },
  );
  expect(screen.getByText('Monday')).toBeVisible();
  expect(screen.getByText('Banks are closed')).toBeVisible();
});
