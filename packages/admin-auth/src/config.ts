import type { ExchangeParams, RetryBackoffConfig } from '@ledgora/identity';
import type { DestinationsResult } from './destinations';

export interface AdminAuthOptions {
  version: string;
  runOnDebugServer: boolean;
  destinationsUrl: string;
  /** Where new stores are opened. */
  signUpUrl: string;
  /** What a store's admin token is asked for when the caller doesn't say. */
  scopes: string[];
  /** The answer without any request, while the development server is in use. */
  bypassDestinationsForDebugServer?: DestinationsResult;
  customHeaders?: Record<string, string>;
  isDeactivatableSupported?: boolean;
  retryConfig?: Partial<RetryBackoffConfig>;
}

export interface DestinationsConfig {
  destinationTokenExchangeParams: ExchangeParams;
  /** The audience of a store's admin token. */
  coreAudienceId: string;
}

const scopes = ['https://api.vendrix.com/auth/destinations.readonly'];

const production: DestinationsConfig = {
  destinationTokenExchangeParams: { audience: '2c9d5b17-84e3-4a6f-b0d1-7f35e8c2a946', scopes },
  coreAudienceId: '7ee65a63608843c577db8b23c4d7316ea0a01bd2f7594f8a9c06ea668c1b775c',
};
const development: DestinationsConfig = {
  destinationTokenExchangeParams: { audience: 'e41f7a02-3c68-4d95-a2b7-06d9c1f8537e', scopes },
  coreAudienceId: 'd02f6b9c41e87a35c6d1f09b72e4a85830bc97e5f16d24a8b3907ce5d8f1a642',
};

export const getDestinationsConfig = (runOnDebugServer: boolean) =>
  runOnDebugServer ? development : production;

const signUpScopes = ['https://api.vendrix.com/auth/shop.create'];

export const getSignUpConfig = (runOnDebugServer: boolean) => ({
  signUpTokenExchangeParams: {
    audience: getDestinationsConfig(runOnDebugServer).coreAudienceId,
    scopes: signUpScopes,
  } satisfies ExchangeParams,
});

export const getShopStatusConfig = (
  runOnDebugServer: boolean,
  shopApiHost: string,
): ExchangeParams => ({
  ...getSignUpConfig(runOnDebugServer).signUpTokenExchangeParams,
  destination: `https://${shopApiHost}/admin`,
});
