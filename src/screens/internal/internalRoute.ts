import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';

export const internalRoute = defineRoute()({
  id: 'ledgora:internal',
  name: 'Internal',
  component: lazyScreen(() => import('./InternalScreen').then((m) => m.InternalScreen)),
  navigationType: 'screen',
  title: { en: 'Internal tools' },
  eligibility: { internalOnly: true },
});
