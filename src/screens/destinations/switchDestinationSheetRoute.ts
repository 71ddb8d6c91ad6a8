import { lazy } from 'react';
import { defineRoute } from '#core/navigation';
import { switchSheet } from './switchSheet';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      SwitchDestinationSheet: undefined;
    }
  }
}

export const switchDestinationSheetRoute = defineRoute()({
  ...switchSheet,
  id: 'ledgora:switch-destination-sheet',
  name: 'SwitchDestinationSheet',
  component: lazy(() =>
    import('./SwitchDestinationBottomSheetScreen').then((m) => ({
      default: m.SwitchDestinationBottomSheetScreen,
    })),
  ),
  path: 'destinations/switch',
  linkable: true,
  title: { en: 'Switch destination' },
  metadata: {
    search: {
      description:
        'Allows for switching the active Ledgora destination (bank account view) without leaving the current screen.',
      terms: [
        'switch destination',
        'change account',
        'switch view',
        'switch store',
        'change store',
      ],
      tasks: ['switch active destination', 'change which account I am viewing'],
      category: 'account',
    },
  },
});
