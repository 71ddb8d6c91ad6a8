import { ParseTypeMismatchValidationError, type TypeMismatch } from './errors';
import { LOCAL_DEV_MY_SHOP_HOST_POSTFIX } from './settings';

type FieldType = 'string' | 'number' | 'boolean';
/** The type of a field. An exclamation mark means that it is required. */
type Fields = Record<string, FieldType | `${FieldType}!`>;

const typeMismatches = (answer: object, fields: Fields): TypeMismatch[] =>
  Object.entries(fields).flatMap(([fieldName, rule]) => {
    const value = (answer as Record<string, unknown>)[fieldName];
    const expectedType = rule.replace('!', '');
    if (value == null ? !rule.endsWith('!') : typeof value === expectedType) return [];
    return [{ fieldName, expectedType, actualType: typeof value }];
  });

const validator = (fields: Fields) => (answer: object) => typeMismatches(answer, fields);

export const validateUserInfoResponse = validator({
  sub: 'string!',
  email: 'string!',
  email_verified: 'boolean',
  family_name: 'string',
  given_name: 'string',
  locale: 'string',
  name: 'string',
  updated_at: 'number',
  zoneinfo: 'string',
  tfa_enabled: 'boolean',
  picture: 'string',
});
export const validateTokenRefreshResponse = validator({
  access_token: 'string!',
  expires_in: 'number!',
  refresh_token: 'string!',
  scope: 'string',
});
export const validateTokenExchangeResponse = validator({
  access_token: 'string!',
  expires_in: 'number!',
});
export const validateDeviceTokenResponse = validator({
  access_token: 'string!',
  expires_in: 'number!',
  refresh_token: 'string!',
  id_token: 'string!',
  token_type: 'string!',
});
export const validatePOSXAuthTokenExchangeResponse = validator({
  access_token: 'string!',
  refresh_token: 'string!',
  token_type: 'string!',
  expires_in: 'number!',
  scope: 'string!',
  id_token: 'string!',
});
export const validateDeviceAuthorizationResponse = validator({
  device_code: 'string!',
  user_code: 'string!',
  verification_uri: 'string',
  expires_in: 'number',
  verification_uri_complete: 'string',
  interval: 'number',
});
export const validateWebviewLoginResponse = validator({ url: 'string!', expires_at: 'number!' });

export const validateLocalDevMyShopDomain = (domain: string): boolean =>
  domain.endsWith(`.${LOCAL_DEV_MY_SHOP_HOST_POSTFIX}`);

export function mustPass(mismatches: TypeMismatch[]): void {
  if (mismatches.length > 0) throw new ParseTypeMismatchValidationError(mismatches);
}
