import { defineStrings } from '@ledgora/i18n';

export const draggableListStrings = defineStrings('DraggableList_8ud3nw', {
  move: 'Move {item}',
  place: '{place} of {count}',
});
