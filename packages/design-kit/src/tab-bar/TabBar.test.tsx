/*
 * Drives a TabBar through its screen reader actions and checks both what is announced and which
 * tab is reported with its index.
 */
import { deviceSimulator } from '@ledgora/platform';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { KitTestRoot } from '../testRoot';
import { TabBar } from './TabBar';

const tabItems = ['All', 'Open', 'Paid'].map((title) => ({ id: title, title }));

// Incrementing goes towards the first tab, and both ends stop instead of wrapping round. For the
// unknown id the selected index is -1, so decrementing would land on index 0 if nothing held it
// back.
test.each([
  ['Open', 'increment', 'All', 0],
  ['Open', 'decrement', 'Paid', 2],
  ['All', 'increment', null, null],
  ['Paid', 'decrement', null, null],
  ['gone', 'decrement', null, null],
])(
  'from tab %s, the screen reader action %s selects %s',
  (selectedTab, actionName, next, index) => {
    const onTabPress = jest.fn();
    deviceSimulator.reset();
    render(
      <KitTestRoot>
        <TabBar
          accessibilityLabel="Payments"
          tabItems={tabItems}
          selectedTab={selectedTab}
          onTabPress={onTabPress}
        />
      </KitTestRoot>,
    );
    fireEvent(screen.getByLabelText('Payments'), 'accessibilityAction', {
      nativeEvent: { actionName },
    });
    expect(deviceSimulator.announcements.get()).toEqual(next ? [`Selected: ${next}`] : []);
    expect(onTabPress.mock.calls).toEqual(next ? [[{ id: next, title: next }, index]] : []);
  },
);
