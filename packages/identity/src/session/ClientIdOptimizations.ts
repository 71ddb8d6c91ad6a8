import type { IdentityConfig } from '../config';
import { ConfigurationError } from '../errors';
import type { IdentityNetworkWrapper } from '../network/IdentityNetworkWrapper';
import type { AccountsPersistency, SettingsPersistency } from '../storage';

/** The app's OAuth client id. */
export class ClientIdOptimizations {
  private cachedLocalDevClientId?: string;

  constructor(
    private readonly config: IdentityConfig,
    private readonly settings: SettingsPersistency,
    private readonly network: IdentityNetworkWrapper,
    private readonly accounts: AccountsPersistency,
  ) {}

  async initialize(): Promise<string> {
    const { clientConfig } = this.config.identityOAuthConfig;
    if (this.config.buildType === 'production') return this.getClientId();

    const id =
      'clientId' in clientConfig
        ? clientConfig.clientId
        : await this.network.registerIdentityClient(clientConfig.clientName);
    const before = await this.settings.getClientId();
    // Tokens belong to the client that they were issued to.
    if (before && before !== id) await this.accounts.removeAll();
    this.cachedLocalDevClientId = id;
    await this.settings.saveClientId(id);
    return id;
  }

  getClientId(): string {
    const { clientConfig } = this.config.identityOAuthConfig;
    if ('clientId' in clientConfig && clientConfig.clientId) return clientConfig.clientId;
    if (this.config.buildType === 'production')
      throw new ConfigurationError(
        `Client ID must be static in production builds${
          'clientName' in clientConfig
            ? `, received clientName "${clientConfig.clientName}" instead.`
            : ''
        }`,
      );
    if (this.cachedLocalDevClientId) return this.cachedLocalDevClientId;
    throw new ConfigurationError(
      'ClientId.initialize() must be called on initialize in IdentityClient',
    );
  }
}
