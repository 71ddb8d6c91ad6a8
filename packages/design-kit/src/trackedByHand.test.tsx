import { fireEvent, render, screen } from '@testing-library/react-native';
import { Banner, Tag } from './index';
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

test('tags and banners say what was done with them, under their own name', () => {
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
      </InteractionTracking>
    </KitTestRoot>,
  );
  for (const name of ['This month', 'Beans', 'Nameless', 'Add money', 'Later', 'Dismiss'])
    fireEvent.press(screen.getByRole('button', { name }));
  expect(done).toHaveBeenCalledTimes(6);
  expect(
    seen.map(({ componentType, interactionType, componentName }) =>
      [componentType, interactionType, componentName].join(' '),
    ),
  ).toEqual([
    'Tag Clear Month',
    'Tag Press Product',
    'Banner Press LowBalance',
    'Banner Press LowBalance:Secondary',
    'Banner Dismiss LowBalance',
  ]);
});
