import { bankChoices } from './bank/switches';

/** What may become of a request to the bank. */
const fates = [
  'ok',
  'slow',
  'invalidToken',
  'unauthorized',
  'tfaEnrollment',
  'forbidden',
  'noBankingAccess',
  'missingPermission',
  'partialData',
  'userError',
  'userErrorBesideId',
  'cut',
  'answerLost',
  402,
  500,
  503,
] as const;
export type Fate = (typeof fates)[number];

/** What a person or a test can make happen to one of the sample people, with its usual value first. */
export const controlChoices = {
  tokenLifetime: [1800, 1, 5, 30, 300],
  nextRefresh: ['ok', 'invalid_grant', 'temporarily_unavailable', '429', '503', 'dropped'],
  logoutStatus: [200, 401, 404, 500, 503],
  userInfoStatus: [200, 401, 500, 503],
  destinationsStatus: [200, 401, 500, 503],
  stepUp: ['none', 'push', 'browser', 'mfa'],
  stepUpFor: ['everything', 'sensitive'],
  deviceTrusted: [true, false],
  pushDelaySeconds: [0, 3, 12, 60],
  pushCodeLength: [6, 0, 40],
  clockSkewSeconds: [0, 120, 3600],
  idTokenExpiry: ['right', 'wrong'],
  bank: fates,
  bankDelaySeconds: [0, 1, 3, 10],
  onboarding: ['onboarded', 'initial', 'closed', 'notStarted'],
  staffPermission: [true, false],
  betaFlags: ['on', 'off'],
  nowFeed: ['usual', 'empty'],
  ...bankChoices,
} as const;

type Choices = {
  -readonly [Name in keyof typeof controlChoices]: (typeof controlChoices)[Name][number];
};

export interface Controls extends Choices {
  /**
   * What becomes of single operations, by their names, in place of what `bank` says. A list counts
   * for one request each: `{"GetWalletV3": ["cut"]}` breaks the next one and no other.
   */
  operations: Record<string, Fate | Fate[]>;
}

export const usualControls = (): Controls => ({
  ...(Object.fromEntries(
    Object.entries(controlChoices).map(([name, choices]) => [name, choices[0]]),
  ) as Choices),
  operations: {},
});

const isFate = (value: unknown) => fates.includes(value as Fate);

/** Takes over the changes that are among the choices; names the first one that isn't. */
export function changeControls(controls: Controls, changes: Record<string, unknown>) {
  for (const [name, value] of Object.entries(changes)) {
    const choices = controlChoices[name as keyof Choices] as readonly unknown[] | undefined;
    const isPossible =
      name === 'operations'
        ? Object.values(value ?? {}).every((fate) => [fate].flat().every(isFate))
        : choices?.includes(value);
    if (!isPossible) return `${name} can't be ${JSON.stringify(value)}`;
    Object.assign(controls, { [name]: value });
  }
  return undefined;
}

/** What becomes of the next request for an operation. */
export function nextFate({ bank, operations }: Controls, operationName: string): Fate {
  const own = operations[operationName];
  return (Array.isArray(own) ? own.shift() : own) ?? bank;
}
