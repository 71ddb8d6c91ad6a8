import { lazyScreen } from '#components/lazy-screen';
import { defineRoute, halfSheet } from '#core/navigation';

export const switchDestinationSheetRoute = defineRoute()({
  ...halfSheet,
  id: 'ledgora:switch-destination-sheet',
  name: 'SwitchDestinationSheet',
  component: lazyScreen(() =>
    import('./SwitchDestinationBottomSheetScreen').then(
      (m) => m.SwitchDestinationBottomSheetScreen,
    ),
  ),
  path: 'destinations/switch',
  linkable: true,
  title: { en: 'Switch destination' },
  metadata: () =>
    import('./switchDestinationSheetMetadata').then((m) => m.switchDestinationSheetMetadata),
});
