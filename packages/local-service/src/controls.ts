/** What a person or a test can make happen to one of the sample people, with its usual value first. */
export const controlChoices = {
  tokenLifetime: [1800, 1, 5, 30, 300],
  nextRefresh: ['ok', 'invalid_grant', 'temporarily_unavailable', '429', '503', 'dropped'],
  logoutStatus: [200, 401, 404, 500, 503],
  userInfoStatus: [200, 401, 500, 503],
  destinationsStatus: [200, 401, 500, 503],
  stepUp: ['none', 'push', 'browser', 'mfa'],
  deviceTrusted: [true, false],
  pushDelaySeconds: [0, 3, 12, 60],
  pushCodeLength: [6, 0, 40],
  clockSkewSeconds: [0, 120, 3600],
  idTokenExpiry: ['right', 'wrong'],
  bank: [
    'ok',
    'invalidToken',
    'unauthorized',
    'tfaEnrollment',
    'forbidden',
    'noBankingAccess',
    'missingPermission',
    'partialData',
    'cut',
    402,
    500,
    503,
  ],
  bankDelaySeconds: [0, 1, 3, 10],
  onboarding: ['onboarded', 'initial', 'closed', 'notStarted'],
  verification: ['none', 'active', 'pending'],
  staffPermission: [true, false],
  betaFlags: ['on', 'off'],
} as const;

export type Controls = {
  -readonly [Name in keyof typeof controlChoices]: (typeof controlChoices)[Name][number];
};

export const usualControls = (): Controls =>
  Object.fromEntries(
    Object.entries(controlChoices).map(([name, choices]) => [name, choices[0]]),
  ) as Controls;

/** Takes over the changes that are among the choices; names the first one that isn't. */
export function changeControls(controls: Controls, changes: Record<string, unknown>) {
  for (const [name, value] of Object.entries(changes)) {
    const choices = controlChoices[name as keyof Controls] as readonly unknown[] | undefined;
    if (!choices?.includes(value)) return `${name} can't be ${JSON.stringify(value)}`;
    Object.assign(controls, { [name]: value });
  }
  return undefined;
}
