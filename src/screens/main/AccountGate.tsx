import { useI18n } from '@ledgora/i18n';
import { ErrorState } from '#components/error-state';
import { IconButton } from '#components/icons';
import { getShopHandle, useLinking } from '#components/links';
import { NetworkError } from '#components/network-error';
import { NowContentSkeleton } from '#components/now-content-skeleton';
import { Screen } from '#components/screen';
import { useActiveShop, useReloadBusiness, useWorkplace } from '#core/business';
import { useBetaFlags } from '#core/flags';
import { DeepLinkReplay } from '#core/navigation';
import { ADMIN_WEB_HOST } from '#core/settings';
import { useFullLogout } from '#identity';
import { DestinationSwitcherScreenHeader } from '#screens/destination-switcher';
import { type BlockedReason, gateState } from './gateState';
import { mainStrings } from './strings';
import { TabbedNavigator } from './TabbedNavigator';

/** Opens the tabs once it is known that the user may use banking for this business. */
export function AccountGate() {
  const { core, scope } = useWorkplace();
  const reload = useReloadBusiness();
  const { loading: areFlagsLoading } = useBetaFlags();
  const state = gateState(core, scope);

  if (state.status === 'blocked') return <BlockedScreen reason={state.reason} />;
  if (state.status === 'failed')
    return (
      <Screen header={<DestinationSwitcherScreenHeader />}>
        <NetworkError error={state.error} onRefresh={() => reload.current()} />
      </Screen>
    );
  if (state.status === 'loading' || areFlagsLoading)
    return (
      <Screen header={<DestinationSwitcherScreenHeader />}>
        <NowContentSkeleton />
      </Screen>
    );
  return (
    <>
      <TabbedNavigator />
      <DeepLinkReplay />
    </>
  );
}

function BlockedScreen({ reason }: { reason: BlockedReason }) {
  const [i18n] = useI18n(mainStrings);
  const { activeShop } = useActiveShop();
  const { openURL } = useLinking();
  const { fullLogout, logoutLoading } = useFullLogout();
  const store = `https://${ADMIN_WEB_HOST}/store/${getShopHandle(activeShop?.shopDomain ?? '')}`;
  /** The web page on which the user can solve the problem, and the button that opens it. */
  const remedy =
    reason === 'accessAccount'
      ? {
          page: `${store}/access_account`,
          label: i18n.translate('AccountGate.accessAccount.action'),
        }
      : reason === 'completeOnboarding'
        ? { page: store, label: i18n.translate('AccountGate.completeOnboarding.action') }
        : undefined;

  return (
    <Screen
      header={
        <DestinationSwitcherScreenHeader
          right={
            <IconButton
              type="exit"
              accessibilityLabel={i18n.translate('AccountGate.logOut')}
              trackingName="AccountGateLogoutButton"
              loading={logoutLoading}
              onPress={fullLogout}
            />
          }
        />
      }
    >
      <ErrorState
        icon={reason === 'authorizationError' ? 'lock' : 'store'}
        title={i18n.translate(`AccountGate.${reason}.title`)}
        description={i18n.translate(`AccountGate.${reason}.description`)}
        action={
          remedy && {
            label: remedy.label,
            trackingName: 'AccountGateActionButton',
            onPress: () => openURL(remedy.page),
          }
        }
      />
    </Screen>
  );
}
