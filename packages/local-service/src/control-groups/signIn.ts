export const group = {
  title: 'Signing in and out',
  choices: {
    tokenLifetime: [1800, 1, 5, 30, 300],
    nextRefresh: ['ok', 'invalid_grant', 'temporarily_unavailable', '429', '503', 'dropped'],
    logoutStatus: [200, 401, 404, 500, 503],
    userInfoStatus: [200, 401, 500, 503],
    clockSkewSeconds: [0, 120, 3600],
    idTokenExpiry: ['right', 'wrong'],
  },
  labels: {
    tokenLifetime: 'Access tokens last, in seconds',
    nextRefresh: 'The next refresh',
    logoutStatus: 'Logging out',
    userInfoStatus: 'Facts about the person',
    clockSkewSeconds: 'Clock is wrong by seconds',
    idTokenExpiry: 'Expiry in the ID token',
  },
} as const;
