import { defineStrings } from '@ledgora/i18n';

export const unsavedChangesStrings = defineStrings('useUnsavedChangesAlert_be8b7y', {
  UnsavedChangesAlert: {
    title: 'Unsaved Changes',
    message: 'You have unsaved changes. If you leave, your changes will be lost.',
    titleMaybeSaved: 'Something went wrong',
    messageMaybeSaved:
      "Your changes may have been saved. If you leave, we'll try once more to undo them.",
    keepEditing: 'Keep editing',
    discard: 'Discard',
  },
});
