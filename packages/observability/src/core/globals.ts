import type { Metadata } from './events';

export const ObservabilityFlagType = {
  Feature: 'Feature',
  Beta: 'Beta',
  Experiment: 'Experiment',
  Other: 'Other',
} as const;
export type ObservabilityFlagType =
  (typeof ObservabilityFlagType)[keyof typeof ObservabilityFlagType];

export const IdType = {
  Organization: 'organization',
  Account: 'account',
  Shop: 'shop',
  User: 'user',
  DeviceInstall: 'device_install',
  VendrixEmployee: 'vendrix_employee',
} as const;
export type IdType = (typeof IdType)[keyof typeof IdType];

export const TokenType = { Foreground: 'foreground', ClientSession: 'client_session' } as const;
export type TokenType = (typeof TokenType)[keyof typeof TokenType];

export const UserType = { Buyer: 'buyer', Employee: 'employee', Merchant: 'merchant' } as const;
export type UserType = (typeof UserType)[keyof typeof UserType];

export interface ObservabilityFlag {
  type: ObservabilityFlagType;
  key: string;
  variant?: string | boolean | null;
}

/** An absent value clears the id. */
export interface ObservabilityId {
  type: IdType;
  value?: string | number | null;
}

/** An absent value clears the token. */
export interface ObservabilityToken {
  type: TokenType;
  value?: string | null;
}

export interface CurrentScreen {
  name: string;
  /** The page-view token. */
  token: string;
  params?: Metadata;
}

export interface ScreenDimensions {
  width: number;
  height: number;
}

export interface UserConsent {
  type: string;
  /** An ISO 8601 timestamp. */
  timestamp: string;
  agreement: string;
}

/** Whether a setter has changed anything. Undefined for sinks that keep nothing. */
export type Changed = boolean | undefined;

/** Receives the context that a sink adds to its reports. */
export interface UpdateGlobals {
  readonly className: string;
  setFlag(flag: ObservabilityFlag): Changed;
  clearFlag(flag: ObservabilityFlag): Changed;
  addFlags(flags: readonly ObservabilityFlag[]): Changed;
  /** Clears the flags of one type, or all of them. */
  clearFlags(type?: ObservabilityFlagType): Changed;
  setCurrentScreen(screen?: CurrentScreen): Changed;
  setScreenDimensions(dimensions?: ScreenDimensions): Changed;
  setId(id: ObservabilityId): Changed;
  setToken(token: ObservabilityToken): Changed;
  setOther(other: Metadata): Changed;
  setUserType(type?: UserType): Changed;
  setUserConsent(consents: readonly UserConsent[]): Changed;
}
