export const group = {
  title: 'What opens in the app',
  choices: {
    onboarding: ['onboarded', 'initial', 'closed', 'notStarted'],
    staffPermission: [true, false],
    betaFlags: ['on', 'off'],
    destinationsStatus: [200, 401, 500, 503],
  },
  labels: { destinationsStatus: 'The list of stores' },
} as const;
