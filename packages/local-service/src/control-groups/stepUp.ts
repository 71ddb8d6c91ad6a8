export const group = {
  title: 'Proving who you are',
  choices: {
    stepUp: ['none', 'push', 'browser', 'mfa'],
    stepUpFor: ['everything', 'sensitive'],
    deviceTrusted: [true, false],
    pushDelaySeconds: [0, 3, 12, 60],
    pushCodeLength: [6, 0, 40],
  },
  labels: {
    stepUp: 'Asked for a proof',
    stepUpFor: 'Asked when reading',
    deviceTrusted: 'The phone is trusted',
    pushDelaySeconds: 'Code comes after seconds',
    pushCodeLength: 'Digits of the code',
  },
} as const;
