import type { Destination } from '@ledgora/admin-auth';
import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { useClearAllApolloStores } from '#api';
import { useDialog } from '#components/dialogs';
import { findShopDomain, getShopDomain, getShopHandle, useLinking } from '#components/links';
import { useIdentityContext } from '#core/account';
import { type SelectedBusiness, useActiveShop, useSelectedBusiness } from '#core/business';
import { resetKivaroRoute } from '#core/navigation';
import { ADMIN_WEB_HOST } from '#core/settings';
import { getStoredBusinessKey, getStoredDestinationKey, saveItem } from '#core/storage';
import { createSelectedBusiness } from './selection';
import { destinationsStrings } from './strings';

export interface SwitchResult {
  didChange: boolean;
  shopDomain: string;
}

/** Only logs a failure: the switch has worked, and the choice isn't stored. */
async function remember(key: string, choice: object) {
  try {
    await saveItem(key, choice);
  } catch (error) {
    Observability.logger.error({
      tags: ['useSwitch', 'remember'],
      message: 'Exception storing the selection',
      error,
    });
  }
}

/** Clears the data of the former shop or business. */
function useForget(screen: string, step: string) {
  const clearStores = useClearAllApolloStores();
  return () => {
    resetKivaroRoute();
    return clearStores({ tags: [screen, step] });
  };
}

export function useSwitchSelectedBusiness(screen: string) {
  const { activeShop, switchActiveShop } = useActiveShop();
  const { selectedBusiness, setSelectedBusiness } = useSelectedBusiness();
  const { account } = useIdentityContext();
  const userId = account?.userInfo.sub;
  const forget = useForget(screen, 'switchToShopDomain');

  async function switchToShopDomain(
    shopDomain: string,
    { persist = true, ...business }: Omit<SelectedBusiness, 'shopDomain'> & { persist?: boolean },
  ): Promise<SwitchResult> {
    const selected = createSelectedBusiness({ ...business, shopDomain });
    const didChange = shopDomain !== activeShop?.shopDomain;
    if (didChange || business.businessId !== selectedBusiness?.businessId) await forget();
    setSelectedBusiness(selected);
    if (persist && userId) await remember(getStoredBusinessKey(userId), selected);
    return { didChange, shopDomain };
  }

  return { activeShop, switchActiveShop, selectedBusiness, switchToShopDomain };
}

export function useSwitchDestination(
  destinations: readonly Destination[] | undefined,
  screen: string,
) {
  const [i18n] = useI18n(destinationsStrings);
  const { activeShop, switchActiveShop } = useActiveShop();
  const { account } = useIdentityContext();
  const userId = account?.userInfo.sub;
  const forget = useForget(screen, 'selectDestination');
  const { showDialog, hideDialog } = useDialog();
  const { openURL } = useLinking();

  return {
    selectedDestinationId: destinations?.find(
      ({ webUrl }) => activeShop && findShopDomain(webUrl) === activeShop.shopDomain,
    )?.id,

    async switchDestination(destination: Destination): Promise<SwitchResult> {
      Observability.logger.info({
        tags: [screen, 'selectDestination'],
        message: `Selecting destination ${destination.name} (${destination.webUrl})`,
        metadata: { destination },
      });
      const shopDomain = getShopDomain(destination.webUrl);
      const didChange = shopDomain !== activeShop?.shopDomain;
      if (didChange) {
        await forget();
        switchActiveShop({ shopDomain });
      }
      if (destinations?.length !== 1 && userId)
        await remember(getStoredDestinationKey(userId), { shopDomain });
      return { didChange, shopDomain };
    },

    /** An inactive store can only be reactivated in the admin. */
    selectInactiveDestination({ webUrl }: Destination) {
      const handle = getShopHandle(findShopDomain(webUrl) ?? '');
      showDialog({
        title: i18n.translate('SwitchDestination.inactiveStoreAlert.title'),
        body: i18n.translate('SwitchDestination.inactiveStoreAlert.message'),
        actions: [
          {
            label: i18n.translate('SwitchDestination.inactiveStoreAlert.cancelButton'),
            variant: 'tertiary',
            onPress: hideDialog,
          },
          {
            label: i18n.translate('SwitchDestination.inactiveStoreAlert.openButton'),
            variant: 'primary',
            onPress() {
              hideDialog();
              openURL(`https://${ADMIN_WEB_HOST}/store/${handle}/access_account`);
            },
          },
        ],
      });
    },
  };
}
