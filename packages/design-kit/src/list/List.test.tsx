import { render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { FlatList, Text } from 'react-native';
import { List, type ListHandle } from './List';

test('the first row begins below the top padding and the header', async () => {
  const list = createRef<ListHandle>();
  const withPadding = (contentContainerStyle: object) => (
    <List
      ref={list}
      data={['Andina']}
      renderItem={({ item }) => <Text>{item}</Text>}
      contentContainerStyle={contentContainerStyle}
    />
  );
  await render(withPadding({ padding: 8 }));
  expect(list.current?.getFirstItemOffset()).toBe(8);
  await screen.rerender(withPadding([{ padding: 8 }, { paddingTop: 120 }]));
  expect(list.current?.getFirstItemOffset()).toBe(120);
  screen.UNSAFE_getByType(FlatList).props.onMetricsChange({ headerSize: 40, footerSize: 0 });
  expect(list.current?.getFirstItemOffset()).toBe(160);
});
