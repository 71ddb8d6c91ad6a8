import type { ObservabilityClient } from '@ledgora/observability';
import { bytesToBase64Url, http, parseUrl, sha256, utf8ToBytes } from '@ledgora/platform';
import { Account, type UserInfo } from '../account';
import type { IdentityConfig } from '../config';
import {
  impersonationApiKeys,
  LOCAL_DEV_API_HOST_POSTFIX,
  LOCAL_DEV_MY_SHOP_HOST_POSTFIX,
  SHOP_HOST_SUFFIX,
} from '../settings';
import type { IdentityStorage } from '../storage';
import { AccessToken, type ExchangeParams, IdentityAccessToken, LogoutMarker } from '../tokens';
import { validateLocalDevMyShopDomain } from '../validators';
import { Session } from './Session';

export const IMPERSONATED_DATA_KEY = 'ImpersonatedData';

/** The shop that a member of Vendrix's staff acts for, and the token. */
export interface ImpersonatedData {
  xauthToken: string;
  /** The shop's address, with or without "https://". */
  shopDomain: string;
  email: string;
  firstName: string;
  lastName: string;
  shopName: string;
  publicId: string;
}

const placeholders = {
  email: 'placeholder@vendrix.com',
  firstName: 'placeholderFirstName',
  lastName: 'placeholderLastName',
  shopName: 'placeholderShopName',
  publicId: 'placeholderGuid',
};
const never = new Date(9999, 11, 31);
const accountQuery = {
  operationName: 'Account',
  variables: {},
  query: 'query Account { staffMember { firstName lastName email } shop { name id } }',
};

/** Rejects unencrypted connections for tokens and keys. */
function secureUrl(address: string): string {
  const url = /^[a-z]+:\/\//i.test(address) ? address : `https://${address}`;
  if (parseUrl(url)?.protocol !== 'https:') throw new Error('Impersonation needs an https address');
  return url.replace(/\/$/, '');
}

const isShop = (address: string) =>
  [SHOP_HOST_SUFFIX, LOCAL_DEV_API_HOST_POSTFIX, LOCAL_DEV_MY_SHOP_HOST_POSTFIX].some((suffix) =>
    new URL(secureUrl(address)).hostname.endsWith(`.${suffix}`),
  );

/** Lets staff act for one shop with a temporary admin token instead of a login. */
export class ImpersonationManager {
  private readonly isSupported: boolean;
  private readonly session = new Session();

  constructor(
    private readonly config: IdentityConfig,
    private readonly storage: IdentityStorage,
    private readonly observabilityClient: ObservabilityClient,
  ) {
    this.isSupported = config.impersonationSupported === true;
  }

  async getImpersonatedData(): Promise<ImpersonatedData | null> {
    if (!this.isSupported) return null;
    const text = await this.storage.getItem(IMPERSONATED_DATA_KEY);
    return text ? JSON.parse(text) : null;
  }

  async impersonateXauth(xauthToken: string, shopDomain: string): Promise<void> {
    if (!this.isSupported) return;
    secureUrl(shopDomain);
    await this.saveImpersonatedData({ xauthToken, shopDomain, ...placeholders });
    await this.populateIdentityData(xauthToken, shopDomain);
    if (!(await this.account())) throw new Error('Impersonation failed');
  }

  /** Starts with a URL that returns a token for the shop. */
  async impersonateMalToken(address: string): Promise<void> {
    if (!this.isSupported) return;
    const url = secureUrl(address);
    const { access_token: token, shop_url: shopUrl } = await this.fetchJson(url, {
      headers: { 'X-VENDRIX-API-TOKEN': this.getApiKeyAccessToken(url) },
    });
    // The answer decides where the token and the key are sent next.
    if (typeof shopUrl !== 'string' || !isShop(shopUrl))
      throw new Error('The answer names no shop of Vendrix');
    const adminBase = `${secureUrl(shopUrl)}/admin`;
    const { permission } = await this.fetchJson(`${adminBase}/api/xauth_refresh`, {
      method: 'POST',
      headers: { 'X-Vendrix-Access-Token': token },
      body: JSON.stringify({ api_key: this.getApiKeyAccessToken(adminBase) }),
    });
    await this.impersonateXauth(permission.access_token, shopUrl);
  }

  async logout(): Promise<void> {
    const data = await this.getImpersonatedData();
    this.session.markLoggedOut();
    if (!data) return;
    try {
      await http.fetch(`${secureUrl(data.shopDomain)}/api/revoke`, {
        method: 'DELETE',
        credentials: 'omit',
        headers: { ...this.headers(), 'X-Vendrix-Access-Token': data.xauthToken },
      });
    } catch (error) {
      this.warn('logout', 'Failed to logout', error);
    }
  }

  clearImpersonationData = () => this.storage.removeItem(IMPERSONATED_DATA_KEY);

  async userInfo(): Promise<UserInfo> {
    const { email = '', firstName = '', lastName = '' } = (await this.getImpersonatedData()) ?? {};
    return { sub: email, email, givenName: firstName, familyName: lastName };
  }

  async account(): Promise<Account | undefined> {
    const data = await this.getImpersonatedData();
    if (!data) return undefined;
    return new Account({
      token: await this.dummyIdentityAccessToken(data),
      session: this.session,
      userInfo: await this.userInfo(),
      isSharedDevice: false,
    });
  }

  /** Never expires, so that it is never refreshed. */
  async dummyIdentityAccessToken(data: ImpersonatedData) {
    return new IdentityAccessToken({
      accountUuid: 'dummy account uuid',
      accessToken: 'dummy value',
      accessTokenExpirationDate: never,
      idToken: await dummyIdToken(data),
      refreshToken: 'dummy value',
      scopes: ['dummy scopes'],
    });
  }

  /** The admin token itself, for every destination. */
  async dummyAccessToken(exchangeParams: ExchangeParams): Promise<AccessToken> {
    const data = await this.getImpersonatedData();
    return new AccessToken(
      {
        accountUuid: data?.email ?? '',
        accessToken: data?.xauthToken ?? '',
        accessTokenExpirationDate: never,
      },
      exchangeParams,
      new LogoutMarker(),
    );
  }

  private getApiKeyAccessToken(url: string): string {
    const keys = this.config.impersonationApiKeys ?? impersonationApiKeys();
    const isLocal = validateLocalDevMyShopDomain(new URL(url).hostname);
    return isLocal ? keys.localPublicAccessToken : keys.publicAccessToken;
  }

  private async populateIdentityData(xauthToken: string, shopDomain: string) {
    try {
      const { data } = await this.fetchJson(`${secureUrl(shopDomain)}/api/unversioned/graphql`, {
        method: 'POST',
        headers: { 'X-Vendrix-Access-Token': xauthToken },
        body: JSON.stringify(accountQuery),
      });
      const { email, firstName, lastName } = data.staffMember;
      const { name: shopName, id: publicId } = data.shop;
      const found = { email, firstName, lastName, shopName, publicId };
      if (!Object.values(found).every((value) => typeof value === 'string'))
        throw new Error('The answer lacks a part of the account');
      await this.saveImpersonatedData({ xauthToken, shopDomain, ...found });
      this.observabilityClient.logger.debug({
        tags: ['IdentityClient', 'ImpersonationManager', 'populateIdentityData'],
        message: 'Successfully got impersonated data',
      });
    } catch (error) {
      this.warn('populateIdentityData', 'Failed to populate identity data', error);
    }
  }

  private saveImpersonatedData = (data: ImpersonatedData) =>
    this.storage.setItem(IMPERSONATED_DATA_KEY, JSON.stringify(data));

  private headers = () => ({
    Accept: 'application/json',
    ...(this.config.userAgent && { 'user-agent': this.config.userAgent }),
  });

  private async fetchJson(
    url: string,
    { headers, ...request }: RequestInit & { headers: Record<string, string> },
  ) {
    const response = await http.fetch(url, {
      ...request,
      signal: undefined,
      credentials: 'omit',
      headers: { ...this.headers(), 'Content-Type': 'application/json', ...headers },
    });
    return response.json();
  }

  private warn(operation: string, message: string, error: unknown) {
    const tags = ['IdentityClient', 'ImpersonationManager', operation];
    this.observabilityClient.logger.warn({ tags, message, error });
  }
}

/** An unsigned ID token, which only this client reads. */
async function dummyIdToken({ email, xauthToken }: ImpersonatedData): Promise<string> {
  const unused = '00000000-0000-4000-8000-000000000000';
  const parts = [
    JSON.stringify({ typ: 'JWT', alg: 'RS256', kid: 'impersonation'.padEnd(43, '0') }),
    JSON.stringify({
      iss: 'https://identity.vendrix.com',
      sub: email,
      aud: unused,
      exp: never.getTime(),
      iat: Date.now(),
      nonce: 'impersonation'.padEnd(22, '0'),
      auth_time: 1_700_000_000,
      device_uuid: unused,
      sid: await sha256(xauthToken),
      dest: unused,
      amr: ['pwd'],
      atl: 1,
      anum: 0,
      idp: { name: null, tenant: null, iss: null, sub: null },
      email,
    }),
    'no signature for an impersonation',
  ];
  return parts.map((part) => bytesToBase64Url(utf8ToBytes(part))).join('.');
}
