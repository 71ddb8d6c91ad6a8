import { IllegalStateError, LoggedOutError } from './errors';

/** How many seconds a token may still be used after its expiry by this phone's clock. */
export type ClockSkewSecondsProvider = () => number;
export const ZERO_SKEW: ClockSkewSecondsProvider = () => 0;

/** A token counts as expired this long before its real expiry. */
const MARGIN_MS = 1000;

export interface TokenRecord {
  accountUuid: string;
  pinAccountParentSub?: string;
  accessToken: string;
  accessTokenExpirationDate: Date | number | string;
}

class AccessTokenBase {
  readonly accountUuid: string;
  readonly pinAccountParentSub?: string;
  protected currentValue: string;
  expiryDate: Date;

  constructor(
    token: TokenRecord,
    protected readonly clockSkewSecondsProvider: ClockSkewSecondsProvider = ZERO_SKEW,
  ) {
    this.accountUuid = token.accountUuid;
    this.pinAccountParentSub = token.pinAccountParentSub;
    this.currentValue = token.accessToken;
    this.expiryDate = new Date(token.accessTokenExpirationDate);
  }

  get value() {
    return this.currentValue;
  }

  get isExpired() {
    return this.isExpiredWith(this.clockSkewSecondsProvider());
  }

  get isExpiredWithoutSkew() {
    return this.isExpiredWith(0);
  }

  private isExpiredWith(skewSeconds: number): boolean {
    const skewMs = Number.isFinite(skewSeconds) ? Math.max(0, skewSeconds) * 1000 : 0;
    return this.expiryDate.getTime() + skewMs - MARGIN_MS <= Date.now();
  }
}

/** The tokens of a signed-in account: one for requests, and one to refresh it. */
export class IdentityAccessToken extends AccessTokenBase {
  readonly idToken: string;
  refreshToken: string;
  scopes?: string[];

  constructor(
    token: TokenRecord & { idToken: string; refreshToken: string; scopes?: string[] },
    clockSkewSecondsProvider?: ClockSkewSecondsProvider,
  ) {
    super(token, clockSkewSecondsProvider);
    this.idToken = token.idToken;
    this.refreshToken = token.refreshToken;
    this.scopes = token.scopes;
  }

  /** Changes this object, so that everything that references it uses the new tokens. */
  update(next: { value: string; expiryDate: Date; refreshToken: string; scopes?: string[] }) {
    this.currentValue = next.value;
    this.expiryDate = next.expiryDate;
    this.refreshToken = next.refreshToken;
    this.scopes = next.scopes;
  }
}

export interface ExchangeParams {
  audience: string;
  scopes: readonly string[];
  destination?: string;
  legacyToken?: string;
}

/** Shared by all tokens of a session, and marks them as invalid after the logout. */
export class LogoutMarker {
  private hasEnded = false;

  get loggedOut() {
    return this.hasEnded;
  }

  markLoggedOut() {
    this.hasEnded = true;
  }
}

/** A token for a single destination. Using it after the logout throws an error. */
export class AccessToken extends AccessTokenBase {
  /** The token's first value. It stays the same when the token is refreshed. */
  readonly id: string;

  constructor(
    token: TokenRecord,
    readonly exchangeParams: ExchangeParams,
    readonly logoutMarker?: LogoutMarker,
    clockSkewSecondsProvider?: ClockSkewSecondsProvider,
  ) {
    super(token, clockSkewSecondsProvider);
    this.id = token.accessToken;
    if (!logoutMarker && !this.isLegacy)
      throw new IllegalStateError(
        'Logout marker is only optional to support XAuth token, non-legacy tokens must have one',
      );
  }

  get isLegacy() {
    return this.exchangeParams.legacyToken !== undefined;
  }

  override get value() {
    this.refuseAfterLogout();
    return super.value;
  }

  override get isExpired() {
    this.refuseAfterLogout();
    return super.isExpired;
  }

  update({ value, expiryDate }: { value: string; expiryDate: Date }) {
    this.currentValue = value;
    this.expiryDate = expiryDate;
  }

  private refuseAfterLogout() {
    if (this.logoutMarker?.loggedOut) throw new LoggedOutError();
  }
}

/** An earlier login, of which only the refresh token was kept. */
export const earlierLogin = (accountUuid: string, refreshToken: string) =>
  new IdentityAccessToken({
    accountUuid,
    idToken: '',
    refreshToken,
    accessToken: '',
    accessTokenExpirationDate: 0,
  });
