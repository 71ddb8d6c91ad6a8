import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';

export const timelineRoute = defineRoute()({
  id: 'ledgora:timeline',
  name: 'Timeline',
  component: lazyScreen(() => import('./TimelineScreen').then((m) => m.TimelineScreen)),
  navigationType: 'tab',
  path: 'timeline',
  linkable: true,
  title: { en: 'Timeline' },
  tabConfig: {
    order: 1,
    icon: 'clock',
    activeIcon: 'clock-filled',
    accessibilityLabelKey: 'TabBar.timeline',
  },
  metadata: () => import('./timelineMetadata').then((m) => m.timelineMetadata),
});
