/** The state of the link to an account at another bank. */
export const ExternalAccountStatus = {
  Initial: 'initial',
  Active: 'active',
  Removed: 'removed',
  AuthorizationRevoked: 'authorization_revoked',
  ReauthorizationNeeded: 'reauthorization_needed',
  Errored: 'errored',
} as const;

const endedStatuses: readonly string[] = [
  ExternalAccountStatus.Removed,
  ExternalAccountStatus.AuthorizationRevoked,
];

/** The bank also returns accounts whose link has ended; no screen shows them. */
export const isLinkedAccount = ({ status }: { status: string }) => !endedStatuses.includes(status);
