import type { Destination } from '@ledgora/admin-auth';
import { findShopDomain } from '#components/links';
import {
  type DeepLink,
  getValtrioNavigationStateFromNotificationType,
  type IncomingNotification,
  PENDING_DEEP_LINK_TTL_MS,
  useIncomingPushNotificationContext,
} from '#core/navigation';
import { type Business, getShopDomainForBusiness, isDestinationActive } from './selection';

/** Finds the store or business of a notification that was opened before the user had chosen one. */
function useNotificationNavigation<Choice>(
  find: (choices: readonly Choice[], notification: IncomingNotification) => Choice | undefined,
) {
  const { incomingNotification: opened, clearIncomingNotification } =
    useIncomingPushNotificationContext();
  // A user who logs in hours later comes for something else.
  const isRecent = opened && Date.now() - opened.openedAt <= PENDING_DEEP_LINK_TTL_MS;
  const incomingNotification = isRecent ? opened : undefined;
  return {
    incomingNotification,
    clearIncomingNotification,
    handleNotificationNavigation(
      choices: readonly Choice[],
      onMatch: (choice: Choice, target: DeepLink) => void,
    ) {
      if (!incomingNotification) return;
      const match = incomingNotification.type && find(choices, incomingNotification);
      if (!match) return clearIncomingNotification();
      onMatch(
        match,
        getValtrioNavigationStateFromNotificationType(
          incomingNotification.type,
          incomingNotification,
        ),
      );
    },
  };
}

export const useBusinessNotificationNavigation = () =>
  useNotificationNavigation<Business>((businesses, { businessId }) =>
    businesses.find(
      (business) =>
        !!businessId && business.id === businessId && getShopDomainForBusiness(business),
    ),
  );

export const useValtrioNotificationNavigation = () =>
  useNotificationNavigation<Destination>((destinations, { shopDomain }) =>
    destinations.find(
      (destination) =>
        !!shopDomain &&
        findShopDomain(destination.webUrl) === shopDomain &&
        isDestinationActive(destination),
    ),
  );
