import { render, screen } from '@testing-library/react-native';
import { Fragment } from 'react';
import { Text } from 'react-native';
import { ListProvider, useListItemPresentation } from './rowContexts';

function Row({ name }: { name: string }) {
  const { isFirst, isLast } = useListItemPresentation();
  return <Text>{[name, isFirst && 'first', isLast && 'last'].filter(Boolean).join(' ')}</Text>;
}

test('rows inside fragments are numbered like the others', () => {
  render(
    <ListProvider>
      <Fragment key="due">
        <Row name="rent" />
        {false}
        <Row name="flour" />
      </Fragment>
      <Fragment key="paid">
        <Row name="milk" />
      </Fragment>
    </ListProvider>,
  );
  expect(screen.getAllByText(/./).map((row) => row.props.children)).toEqual([
    'rent first',
    'flour',
    'milk last',
  ]);
});
