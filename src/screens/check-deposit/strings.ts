import { defineStrings } from '@ledgora/i18n';

export const scanCheckStrings = defineStrings('MoveMoneyScanCheck_jqaovu', {
  MoveMoneyScanCheck: {
    title: 'Get your check ready',
    subtitle: 'Sign your check and write "{mobileDepositEndorsement}" underneath',
    scanCheck: 'Scan check',
  },
});

export const cameraPermissionStrings = defineStrings('useCameraPermissions_v46ast', {
  CameraPermissions: {
    OpenSettings: {
      title: 'Allow camera access',
      message: 'Update your camera permissions in Settings to scan your check',
      continue: 'Open Settings',
      cancel: 'Cancel',
    },
    NotAvailable: { message: 'The camera is not available', ok: 'OK' },
  },
});
