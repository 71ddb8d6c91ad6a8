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

export const checkCaptureStrings = defineStrings('CheckCapture_t5h2kq', {
  close: 'Close',
  front: 'Front of check',
  back: 'Back of check',
  hint: 'Fit the check into the frame',
  takePhoto: 'Take photo',
});

export const checkDepositFormStrings = defineStrings('CheckDepositForm_1y31q1u', {
  CheckDepositForm: {
    title: 'Confirm',
    amountAccessibilityLabel: 'Check amount',
    editAmountAccessibilityLabel: 'Edit check amount',
    retakeImagesAccessibilityLabel: 'Retake check images',
    uploadingImages: 'Uploading',
    timing: 'Check · Pending 1-3 business days',
    errors: {
      title: 'Check deposit failed',
      titleUnclear: 'Something went wrong',
      dismiss: 'OK',
      network: 'Network error occurred. Check your connection and try again.',
      upload: 'Failed to upload check image. Please try again.',
      unclear:
        'Your check may still have been deposited. Look at your transactions before you deposit it again.',
    },
    success: {
      title: 'Check submitted',
      subtitle:
        'Keep your check after submitting. It may take up to 3 business days for the funds to be available.',
      depositAnother: 'Add another',
    },
    cancelDialog: {
      title: 'Cancel adding a check?',
      body: 'Any details you entered will be lost',
      cancel: 'Cancel',
      keepGoing: 'Keep going',
    },
  },
  MoveMoneyForm: { close: 'Close', confirm: 'Confirm' },
});

export const checkDepositSelectStrings = defineStrings('CheckDepositSelectSection_1nuqjsl', {
  CheckDepositForm: { selectDestination: 'Select destination' },
  MoveMoneyForm: { addDescription: 'Add description', to: 'To' },
});

export const checkDepositAmountStrings = defineStrings('CheckDepositAmountModal_b79f1v', {
  CheckDepositAmountModal: {
    title: 'Edit amount',
    close: 'Close',
    save: 'Save',
    amountFieldLabel: 'Amount',
  },
});

export const checkDepositLimitsStrings = defineStrings('useCheckDepositLimits_7bu61x', {
  useCheckDepositLimits: {
    exceedsLimit: {
      description: 'Exceeds {period} limit of {limit}',
      period: { DAY: 'daily', WEEK: 'weekly', MONTH: 'monthly' },
    },
    availableLimit: { description: '{available} available to add this month' },
    remainingLimit: { description: '{remaining} left this month after this check' },
  },
});
