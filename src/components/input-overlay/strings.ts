import { defineStrings } from '@ledgora/i18n';

export const descriptionModalStrings = defineStrings('MoveMoneyDescriptionModal_ewgstq', {
  MoveMoneyDescriptionModal: {
    title: 'Add description',
    close: 'Close',
    save: 'Save',
    descriptionFieldLabel: 'Description',
    specialCharacterError: 'No emojis or special characters',
  },
});
