import { jsonText } from '@ledgora/platform';
import type { Application, Metadata } from '../core/events';
import { IdType, TokenType, type UserConsent, UserType } from '../core/globals';
import type { UpdateGlobalsValues } from '../core/InMemoryUpdateGlobals';
import {
  createGlobalId,
  createNewGlobalId,
  createProtoEnvelope,
  type ProtoEvent,
} from './protoClient';

/** The first three numbers of a version. Parts that are no numbers count as 0. */
export function getBuildVersionParts(version: string) {
  const [major = 0, minor = 0, patch = 0] = String(version)
    .split('.')
    .map((part) => Number.parseInt(part, 10) || 0);
  return { major, minor, patch };
}

export const getScreenParamsFromRecord = (params: Metadata | undefined) =>
  params &&
  Object.entries(params).map(([key, value]) => ({
    key,
    value: typeof value === 'string' ? value : jsonText(value),
  }));

export const createUserConsents = (consents: readonly UserConsent[]) =>
  consents.length === 0
    ? undefined
    : consents.map(({ type, timestamp, agreement }) => ({
        consentType: type,
        consentTime: timestamp,
        consentAgreement: agreement,
      }));

const buildTypes: Record<string, string> = {
  development: 'BUILD_TYPE_DEVELOPMENT',
  internal: 'BUILD_TYPE_INTERNAL',
  release: 'BUILD_TYPE_RELEASE',
};
const userTypes = {
  [UserType.Employee]: 'USER_TYPE_VENDRIX_EMPLOYEE',
  [UserType.Merchant]: 'USER_TYPE_MERCHANT',
  [UserType.Buyer]: 'USER_TYPE_BUYER',
};

function orientationOf(dimensions: UpdateGlobalsValues['screenDimensions']) {
  if (!dimensions) return 'SCREEN_ORIENTATION_UNSPECIFIED';
  return dimensions.width > dimensions.height
    ? 'SCREEN_ORIENTATION_LANDSCAPE'
    : 'SCREEN_ORIENTATION_PORTRAIT';
}

function createClientContext(
  application: Application,
  { tokens, currentScreen, screenDimensions }: UpdateGlobalsValues,
  createdTimeMs: number,
) {
  const { major, minor, patch } = getBuildVersionParts(application.buildVersion);
  return {
    tokens: { pageViewToken: currentScreen?.token, openId: tokens[TokenType.Foreground] },
    native: {
      bundleIdentifier: application.bundleIdentifier,
      screenName: currentScreen?.name,
      screenOrientation: orientationOf(screenDimensions),
      screenWidth: screenDimensions?.width,
      screenHeight: screenDimensions?.height,
      buildVersionMajor: major,
      buildVersionMinor: minor,
      buildVersionPatch: patch,
      buildNumber: application.buildNumber,
      buildType: buildTypes[application.buildType] ?? 'BUILD_TYPE_OTHER',
      operatingSystem: application.os,
      operatingSystemVersion: application.osVersion,
      deviceManufacturer: application.deviceManufacturer,
      deviceModel: application.deviceModel,
      screenParams: getScreenParamsFromRecord(currentScreen?.params),
      locale: application.deviceLocale,
    },
    message: { createdAt: new Date(createdTimeMs).toISOString(), id: createNewGlobalId() },
  };
}

/** Adds the context of an event: the app, the phone, the screen and the user. */
export function createEnvelope(
  event: ProtoEvent,
  application: Application,
  globals: UpdateGlobalsValues,
  createdTimeMs: number,
) {
  const { ids, tokens, userType, consents } = globals;
  const idOf = (type: IdType) => {
    const id = ids[type];
    return id === undefined ? undefined : { id: createGlobalId(id) };
  };
  const clientSessionToken = tokens[TokenType.ClientSession];
  const deviceInstall = ids[IdType.DeviceInstall];
  const vendrixEmployee = idOf(IdType.VendrixEmployee);
  return createProtoEnvelope(event, {
    eventClass: 'EVENT_CLASS_EVENT',
    severity: 'EVENT_SEVERITY_UNSPECIFIED',
    source: 'EVENT_APP_UNSPECIFIED',
    client: createClientContext(application, globals, createdTimeMs),
    session: clientSessionToken ? { clientSessionToken } : undefined,
    shop: idOf(IdType.Shop),
    organization: idOf(IdType.Organization),
    user: {
      type: userType ? userTypes[userType] : 'USER_TYPE_UNSPECIFIED',
      deviceInstall: deviceInstall === undefined ? undefined : { id: String(deviceInstall) },
      vendrixEmployee,
      isVendrixEmployeeImpersonation: userType === UserType.Employee && !!vendrixEmployee,
    },
    userConsents: createUserConsents(consents),
    dataOriginator: 'DATA_ORIGINATOR_VENDRIX',
  });
}
