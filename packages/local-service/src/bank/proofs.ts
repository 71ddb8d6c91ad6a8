import { visit } from 'graphql';
import type { Controls } from '../controls';
import type { Person } from '../people';
import type { Mutation } from './api.generated';
import type { Operation } from './execute';
import { type Phones, refusal } from './Phones';

/** Allowed without two-step authentication, since they are part of it or of logging out. */
const neverDoubted: (keyof Mutation)[] = [
  'createPushCodeChallenge',
  'registerMobileDevice',
  'deregisterMobileDevice',
  'unenrollTrustedDevice',
];
const harmless: (keyof Mutation)[] = [
  'updateMerchantAction',
  'upsertNotificationSetting',
  'createFileUploadLink',
  'finalizeFileUpload',
];
const secrets = ['sensitiveAccountDetails', 'sensitiveDeliveryMethodCredentials'];

function isSensitive({ document, fields, isMutation }: Operation) {
  if (isMutation) return !harmless.some((name) => fields.includes(name));
  let asksForSecrets = false;
  visit(document, {
    Field({ name }) {
      asksForSecrets ||= secrets.includes(name.value);
    },
  });
  return asksForSecrets;
}

const codes = {
  push: ['STALE_AUTHENTICATION', 'MISSING_PUSH_CODE'],
  browser: ['STALE_AUTHENTICATION'],
  mfa: ['STALE_AUTHENTICATION', 'MULTI_FACTOR_AUTH_NEEDED'],
};

/**
 * Returns the errors that ask for two-step authentication, if the operation needs it. One proof is
 * enough for all later requests: a new sign-in, or a code from a phone while that is trusted.
 */
export function doubtsAbout(
  person: Person,
  operation: Operation,
  { deviceTrusted, stepUp, stepUpFor }: Controls,
  phones: Phones,
  pushCode: string | undefined,
) {
  if (stepUp === 'none') {
    person.proof = undefined;
    return undefined;
  }
  if (phones.takeCode(person, pushCode)) person.proof ??= 'code';
  if (person.proof === 'signIn') return undefined;
  if (person.proof === 'code' && stepUp === 'push' && deviceTrusted) return undefined;
  if (neverDoubted.some((name) => operation.fields.includes(name))) return undefined;
  if (stepUpFor === 'sensitive' && !isSensitive(operation)) return undefined;
  return codes[stepUp].map(refusal);
}
