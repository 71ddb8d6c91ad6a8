import { base64ToBytes, bytesToUtf8 } from '@ledgora/platform';
import { LoggedOutError } from './errors';
import { Session } from './session/Session';
import { IDENTITY_ACCESS_TOKEN_PREFIX } from './settings';
import { type ClockSkewSecondsProvider, IdentityAccessToken } from './tokens';

export enum StorageType {
  Persistent = 0,
  InMemory = 1,
}

export enum BiometricAuthState {
  Enabled = 'Enabled',
  Disabled = 'Disabled',
  Unknown = 'Unknown',
}

/** The identity service's data about a user. */
export interface UserInfo {
  sub: string;
  email: string;
  emailVerified?: boolean;
  givenName?: string;
  familyName?: string;
  locale?: string;
  name?: string;
  tfaEnabled?: boolean;
  updatedAt?: number;
  zoneinfo?: string;
  picture?: string;
}

interface AccountRecord {
  token: IdentityAccessToken | null;
  session?: Session;
  userInfo: UserInfo;
  isSharedDevice: boolean;
  countryCode?: string | null;
  idempotencyToken?: string | null;
  pinAccountParentSub?: string | null;
}

/** One signed-in account, valid until its session ends. Its id is the e-mail address. */
export class Account {
  private readonly token: IdentityAccessToken | null;
  readonly session: Session;
  readonly userInfo: UserInfo;
  readonly isSharedDevice: boolean;
  readonly countryCode: string | null;
  readonly pinAccountParentSub?: string;

  constructor(record: AccountRecord) {
    this.token = record.token;
    this.session = record.session ?? new Session();
    this.userInfo = record.userInfo;
    this.isSharedDevice = record.isSharedDevice;
    this.countryCode = record.countryCode ?? null;
    this.pinAccountParentSub = record.pinAccountParentSub ?? undefined;
  }

  get id() {
    return this.userInfo.email;
  }
  get email() {
    return this.userInfo.email;
  }
  get isFromSignup() {
    return parseIdToken(this.token?.idToken).isAccountCreated;
  }
  get sessionId() {
    return parseIdToken(this.token?.idToken).sessionId;
  }
  get isLoggedIn() {
    return this.token !== null && !this.session.loggedOut;
  }
  get identityAccessToken(): IdentityAccessToken {
    if (!this.token || this.session.loggedOut) throw new LoggedOutError();
    return this.token;
  }
  get accountType(): 'pin' | 'standard' {
    return this.pinAccountParentSub ? 'pin' : 'standard';
  }
}

export class AccountSerializationError extends Error {}

/** An account as it is stored on the phone. */
export interface SerializedAccount {
  userInfo: UserInfo;
  isSharedDevice: boolean;
  countryCode: string | null;
  identityAccessToken: {
    idToken: string;
    accessToken: string;
    refreshToken: string;
    accessTokenExpirationDate: number;
    scopes?: string[];
  };
  /** The refresh tokens of the session's earlier logins, which stay valid until the logout. */
  earlierRefreshTokens?: string[];
}

export const serializeCommonAccountData = ({ userInfo, isSharedDevice, countryCode }: Account) => ({
  userInfo,
  isSharedDevice,
  countryCode,
});

export function serializeIdentityAccessToken(account: Account) {
  if (!account.isLoggedIn) return null;
  const { idToken, value, refreshToken, expiryDate, scopes } = account.identityAccessToken;
  return {
    idToken,
    accessToken: value,
    refreshToken,
    accessTokenExpirationDate: expiryDate.getTime(),
    scopes,
  };
}

/** Returns null for an account that has logged out, since it must never be stored. */
export function serializeAccount(account: Account): SerializedAccount | null {
  const identityAccessToken = serializeIdentityAccessToken(account);
  return identityAccessToken && { ...serializeCommonAccountData(account), identityAccessToken };
}

/** The same without the tokens that could be used instead of the user's password. */
export const serializeAccountForBiometrics = ({
  userInfo,
  isSharedDevice,
  countryCode,
  identityAccessToken: { idToken, scopes },
}: SerializedAccount) => ({
  userInfo,
  isSharedDevice,
  countryCode,
  identityAccessToken: { idToken, scopes },
});

export function deserializeAccount(
  stored: SerializedAccount,
  pinAccountParentSub: string | undefined,
  clockSkewSecondsProvider: ClockSkewSecondsProvider,
  session: Session,
): Account {
  if (!stored.userInfo || !stored.identityAccessToken)
    throw new AccountSerializationError('Account data missing required fields\n');
  const token = {
    accountUuid: stored.userInfo.sub,
    pinAccountParentSub,
    ...stored.identityAccessToken,
  };
  return new Account({
    token: new IdentityAccessToken(token, clockSkewSecondsProvider),
    session,
    userInfo: stored.userInfo,
    isSharedDevice: !!stored.isSharedDevice,
    countryCode: stored.countryCode || null,
    idempotencyToken: null,
    pinAccountParentSub,
  });
}

/** Older versions of the app stored a flag as text. */
export function migrateSerializedData(accounts: (SerializedAccount | null)[]): void {
  for (const account of accounts) {
    const info = account?.userInfo as { tfaEnabled?: unknown } | undefined;
    if (typeof info?.tfaEnabled === 'string') info.tfaEnabled = info.tfaEnabled === 'true';
  }
}

export interface IdTokenClaims {
  isAccountCreated: boolean;
  sessionId?: string;
  amr?: string;
  iat?: number;
  /** The user's id. */
  sub?: string;
  /** A random value of the login request, by which the login recognizes the answer to it. */
  nonce?: string;
}

/** Returns some claims of an ID token. It doesn't verify the token: the login has done that. */
export function parseIdToken(idToken: string | undefined): IdTokenClaims {
  try {
    const claims = JSON.parse(bytesToUtf8(base64ToBytes(idToken?.split('.')[1] ?? '')));
    const whose = {
      ...(claims.sub !== undefined && { sub: claims.sub }),
      ...(claims.nonce !== undefined && { nonce: claims.nonce }),
    };
    // Reports leave out a malformed token, but the login still has to recognize its own answer.
    if (claims.amr !== undefined && !Array.isArray(claims.amr))
      return { isAccountCreated: false, ...whose };
    return {
      isAccountCreated: claims.account_created ?? false,
      ...(claims.sid !== undefined && { sessionId: claims.sid }),
      ...(claims.amr !== undefined && { amr: [...claims.amr].sort().join(',') }),
      ...(claims.iat !== undefined && { iat: claims.iat }),
      ...whose,
    };
  } catch {
    return { isAccountCreated: false };
  }
}

const tokenPrefix = new RegExp(`^${IDENTITY_ACCESS_TOKEN_PREFIX}(?:\\d+\\.)?`);
/** The type and version of an access token, which don't reveal its user. */
export const extractTokenPrefix = (accessToken: string | undefined): string =>
  tokenPrefix.exec(accessToken ?? '')?.[0] ?? 'unknown';
