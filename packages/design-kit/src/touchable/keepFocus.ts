/**
 * For what is pressed while somebody types: in a browser the press would take the focus from the field.
 */
export const keepFocus: object = { onMouseDown: (event: Event) => event.preventDefault() };
