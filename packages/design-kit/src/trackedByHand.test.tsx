import { fireEvent, render, screen } from '@testing-library/react-native';
import { ActionsFocusedSheetContent, Banner, Tag } from './index';
import { KitTestRoot } from './testRoot';
import { InteractionTracking, type TrackedInteraction } from './tracking';

const seen: TrackedInteraction[] = [];
const configuration = {
  interactionWatchers: [
    {
      processInteraction: (interaction: TrackedInteraction) => void seen.push(interaction),
      processNavigation() {},
    },
  ],
};

test('tags, banners and menus report what the user did, under their own names', () => {
  const done = jest.fn();
  render(
    <KitTestRoot>
      <InteractionTracking configuration={configuration}>
        <Tag trackingName="Month" label="This month" onClear={done} />
        <Tag trackingName="Product" type="product" label="Beans" onPress={done} />
        <Tag label="Nameless" onClear={done} />
        <Banner
          trackingName="LowBalance"
          type="warning"
          title="Your balance is low"
          action={{ label: 'Add money', onPress: done }}
          secondaryAction={{ label: 'Later', onPress: done }}
          onDismiss={done}
        />
        <ActionsFocusedSheetContent
          trackingName="PaymentMenu"
          sections={[
            { items: [{ title: 'Repeat', onPress: done }] },
            {
              items: [
                { title: 'Share', onPress: done },
                { title: 'Cancel', onPress: done },
              ],
            },
          ]}
        />
      </InteractionTracking>
    </KitTestRoot>,
  );
  const names = ['This month', 'Beans', 'Nameless', 'Add money', 'Later', 'Dismiss', 'Cancel'];
  for (const name of names) fireEvent.press(screen.getByRole('button', { name }));
  expect(done).toHaveBeenCalledTimes(names.length);
  expect(
    seen.map(({ componentType, interactionType, componentName, componentValue = '' }) =>
      [componentType, interactionType, componentName, componentValue].join(' ').trim(),
    ),
  ).toEqual([
    'Tag Clear Month',
    'Tag Press Product',
    'Banner Press LowBalance',
    'Banner Press LowBalance:Secondary',
    'Banner Dismiss LowBalance',
    'Button Press PaymentMenu 1.1',
  ]);
});
