import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';

export const transferLimitsRoute = defineRoute()({
  id: 'ledgora:transfer-limits',
  name: 'TransferLimits',
  component: lazyScreen(() => import('./TransferLimitsScreen').then((m) => m.TransferLimitsScreen)),
  navigationType: 'screen',
  path: 'settings/transfer-limits',
  linkable: true,
  title: { en: 'Transfer limits' },
  metadata: () => import('./transferLimitsMetadata').then((m) => m.transferLimitsMetadata),
});
