/** How the link to an account at another bank stands. */
export const ExternalAccountStatus = {
  Initial: 'initial',
  Active: 'active',
  Removed: 'removed',
  AuthorizationRevoked: 'authorization_revoked',
  ReauthorizationNeeded: 'reauthorization_needed',
  Errored: 'errored',
} as const;

const gone: readonly string[] = [
  ExternalAccountStatus.Removed,
  ExternalAccountStatus.AuthorizationRevoked,
];

/** The bank also returns accounts whose link has ended; no screen shows them. */
export const isLinkedAccount = ({ status }: { status: string }) => !gone.includes(status);
