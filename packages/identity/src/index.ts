// LOCAL STAND-IN, not committed
export class NetworkError extends Error { type = 'networkError'; constructor(cause: unknown, context: string) { super(`${cause} : ${context}`); } }
export class LoggedOutError extends Error { type = 'accountLoggedOut'; constructor() { super('Account logged out.'); } }
export class AccountKickoutError extends Error { constructor(readonly account: unknown, readonly underlyingError: unknown = null) { super('Account kickout occured'); } }
export class AudienceKickoutError extends Error { constructor(readonly account: unknown, readonly params: unknown, readonly reason?: string) { super('Audience kickout occured' + (reason ? `: ${reason}` : '')); } }
export class AppAuthError extends Error { type?: string; }
export const isMfaEnrollmentRequiredMessage = (value: unknown) => String((value as Error | undefined)?.message).includes('MFA enrollment required');
export class LogoutMarker { loggedOut = false; }
export interface ExchangeParams { scopes: string[]; audience: string; destination?: string }
export class AccessToken {
  constructor(private t: { accountUuid: string; accessToken: string; accessTokenExpirationDate: number }, readonly params: ExchangeParams, private marker: LogoutMarker) {}
  get value() { if (this.marker.loggedOut) throw new LoggedOutError(); return this.t.accessToken; }
  get isExpired() { return this.isExpiredWithoutSkew; }
  get isExpiredWithoutSkew() { if (this.marker.loggedOut) throw new LoggedOutError(); return this.t.accessTokenExpirationDate - 1000 <= Date.now(); }
}

export interface Account { readonly userInfo: { sub: string; email: string; tfaEnabled: boolean } }
export interface IdentityClient {
  requestAccess(account: Account, params: ExchangeParams, forceRefresh?: boolean): Promise<AccessToken>;
  requestAccessAndUpdateToken(token: AccessToken): Promise<AccessToken>;
  lostAccessToDestinationAndThrow(isMfa: boolean, token: AccessToken, reason: string): Promise<never>;
  isImpersonating(): boolean;
  readonly resiliencyClockSkewPoller?: { getClockSkewSeconds(): number };
}
