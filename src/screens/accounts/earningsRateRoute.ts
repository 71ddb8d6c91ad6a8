import { createNativeScreen } from '#components/native-screen';
import { defineRoute } from '#core/navigation';

export const earningsRateRoute = defineRoute()({
  id: 'ledgora:earnings-rate',
  name: 'EarningsRate',
  component: createNativeScreen('EarningsRate', () =>
    import('./EarningsRateInfo').then((m) => m.EarningsRateInfo),
  ),
  navigationType: 'modal',
  presentationStyle: 'formSheet',
  path: 'earnings-rate',
  title: { en: 'Earnings rate' },
});
