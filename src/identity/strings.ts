import { defineStrings } from '@ledgora/i18n';

export const identityStrings = defineStrings('VendrixIdentityProvider_12w48hw', {
  tfaAlert: {
    title: 'Set up two-step authentication',
    message: 'To continue, you need to secure your account with two-step authentication.',
    close: 'Close',
    setUp: 'Set up',
  },
  biometricTypes: {
    touchId: 'Touch ID',
    faceId: 'Face ID',
    opticId: 'Optic ID',
    fingerprint: 'fingerprint',
    face: 'face',
    iris: 'iris',
    biometric: 'biometric',
  },
  biometricAuthenticationPrompt: {
    title: 'Biometric login',
    subtitle: 'Vendrix uses biometrics to protect your login information.',
    cancel: 'Cancel',
  },
  kickedOutAlert: {
    title: "You've been logged out",
    message: 'Log in again to continue.',
    action: 'OK',
  },
  confirmLogout: {
    title: 'Log out of {email}?',
    titleNoEmail: 'Log out?',
    message: "You'll be logged out of all Vendrix apps on this device.",
    confirm: 'Log out',
    cancel: 'Cancel',
  },
  emailMismatchAlert: {
    title: "Email doesn't match",
    message:
      "The email address you entered doesn't match the account you're currently signed in to",
    cancelButton: 'Cancel',
    tryAgainButton: 'Try again',
  },
  identity: {
    error: {
      clockWrong: {
        title: 'Your device time is incorrect',
        message: 'Adjust your device time settings, then try again.',
      },
      serverError: {
        title: 'Something went wrong',
        message: 'Please try again, If the problem continues, contact Support.',
      },
      noBrowser: {
        title: 'No internet browser found',
        message:
          'To log in, make sure you have an internet browser app installed. If you have a browser app but it’s in the middle of an update, wait until the update is done and try again.',
      },
      configuration: {
        title: 'Configuration error',
        message:
          'Please try logging in again. If you’re still unable to log in, contact our support.',
      },
      noNetwork: {
        title: 'No internet connection',
        message: 'Check your internet connection, then try again.',
      },
    },
    ok: 'OK',
    contactSupport: 'Contact Support',
  },
  pushAuthorization: {
    pending: {
      title: 'Authentication in progress',
      verifying: 'Verifying',
    },
    timeout: {
      title: "Couldn't verify",
      body: "Request timed out and we couldn't verify your action.",
      retry: 'Retry',
      reAuthenticate: 'Re-authenticate',
      cancel: 'Cancel',
    },
  },
});
