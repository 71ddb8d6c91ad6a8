import { identityModule } from '@ledgora/platform';

/** What the host application does for the identity client. */
export function nativeModule() {
  if (!identityModule) throw new Error('VendrixIdentityModule is missing');
  return identityModule;
}
