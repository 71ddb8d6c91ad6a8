import { defineStrings } from '@ledgora/i18n';

export const checkImagePreviewStrings = defineStrings('CheckDepositImagePreview_q9n4bd', {
  uploading: 'Uploading',
});
