import type { ScreenProps } from '#core/navigation';

/** Closes all pages above the tabs, and opens one of the tabs. */
export const leaveOffer = (
  navigation: ScreenProps<'FundaraOffer'>['navigation'],
  tab: 'Now' | 'Wallet',
) => navigation.reset({ index: 0, routes: [{ name: 'Main', state: { routes: [{ name: tab }] } }] });
