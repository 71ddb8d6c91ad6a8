import type { Destination } from '@ledgora/admin-auth';
import { useMemo } from 'react';
import type { BusinessesOverviewQuery } from '#api';
import { findShopDomain } from '#components/links';
import { type BusinessPublicUuid, type SelectedBusiness, useDestinations } from '#core/business';

type Node = NonNullable<BusinessesOverviewQuery['businesses']>['edges'][number]['node'];
export type Business = Node & { id: BusinessPublicUuid };
export type CommerceConnection = Business['commerceConnections'][number];

export const SHOP_COMMERCE_CONNECTION_TYPE = 'shop';
const isShop = ({ type }: CommerceConnection) => type === SHOP_COMMERCE_CONNECTION_TYPE;

/** The businesses in an answer; undefined without an answer. */
export const businessesOf = (answer: BusinessesOverviewQuery | undefined) =>
  answer?.businesses?.edges.map(({ node }) => node as Business);

/** Only businesses with a shop can be opened. */
export const getShopDomainForBusiness = ({ commerceConnections }: Business) =>
  commerceConnections.find(isShop)?.domain || undefined;

export const hasOthersToOpen = (businesses: readonly Business[] = []) =>
  businesses.filter(getShopDomainForBusiness).length > 1;

export const getDisplayCommerceConnection = ({ commerceConnections }: Business) =>
  commerceConnections.find(({ name }) => name);

export const isDestinationActive = ({ status, accountStatus }: Destination) =>
  status === 'ACTIVE' && accountStatus === 'ACTIVE';

/** The domain that users know the store by. */
export const shownDomain = ({ primaryDomain, webUrl }: Destination) =>
  primaryDomain && !primaryDomain.includes('://')
    ? primaryDomain
    : findShopDomain(primaryDomain ?? webUrl);

export function createSelectedBusiness(business: SelectedBusiness): SelectedBusiness {
  if (!business.businessId || !business.businessName || !business.shopDomain)
    throw new Error('Selected business requires businessId, businessName, and shopDomain');
  return business;
}

/** Finds the icon of a connected store. */
export function useCommerceConnectionImageUrl() {
  const { destinations } = useDestinations();
  return useMemo(() => {
    const icons = new Map<string, string>();
    for (const destination of destinations ?? []) {
      const domain = shownDomain(destination);
      if (destination.iconUrl && domain) icons.set(domain, destination.iconUrl);
    }
    return (connection: CommerceConnection) =>
      isShop(connection) ? icons.get(connection.domain ?? '') : undefined;
  }, [destinations]);
}
