import { render, screen } from '@testing-library/react-native';
import { Fragment } from 'react';
import { Text } from 'react-native';
import { ListProvider, useListInteractionReporter, useListItemPresentation } from './rowContexts';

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

function DividedRow({ name, isPressed }: { name: string; isPressed: boolean }) {
  useListInteractionReporter('press', isPressed);
  const { hideTopDivider, hideBottomDivider } = useListItemPresentation();
  return (
    <Text>
      {[!hideTopDivider && 'line', name, !hideBottomDivider && 'line'].filter(Boolean).join(' ')}
    </Text>
  );
}

test('the dividers around a row are hidden while it is pressed', () => {
  const list = (pressed?: string) => (
    <ListProvider>
      {['rent', 'flour', 'milk', 'eggs'].map((name) => (
        <DividedRow key={name} name={name} isPressed={name === pressed} />
      ))}
    </ListProvider>
  );
  const rows = () => screen.getAllByText(/./).map((row) => row.props.children);
  const atRest = ['line rent line', 'line flour line', 'line milk line', 'line eggs'];
  const view = render(list());
  expect(rows()).toEqual(atRest);
  view.rerender(list('flour'));
  expect(rows()).toEqual(['line rent', 'flour', 'milk line', 'line eggs']);
  view.rerender(list());
  expect(rows()).toEqual(atRest);
});
