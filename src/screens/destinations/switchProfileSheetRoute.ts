import { lazyScreen } from '#components/lazy-screen';
import { BUSINESS_ENTITY_PICKER_ENABLED_FLAG } from '#core/flags';
import { defineRoute, halfSheet } from '#core/navigation';

export const switchProfileSheetRoute = defineRoute()({
  ...halfSheet,
  id: 'ledgora:switch-profile-sheet',
  name: 'SwitchProfileSheet',
  component: lazyScreen(() =>
    import('./SwitchProfileSheetScreen').then((m) => m.SwitchProfileSheetScreen),
  ),
  path: 'switch-profile',
  linkable: false,
  title: { en: 'Switch profile' },
  eligibility: { deviceFlags: [BUSINESS_ENTITY_PICKER_ENABLED_FLAG] },
});
