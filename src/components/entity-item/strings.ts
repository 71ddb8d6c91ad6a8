import { defineStrings } from '@ledgora/i18n';

export const entityItemStrings = defineStrings('EntityItem_kb6vaj', {
  EntityItem: {
    deleteLabel: 'Delete',
    deletingHint: 'Double tap to reveal actions',
    revealActionsLabel: 'Reveal actions',
  },
});
