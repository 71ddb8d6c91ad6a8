/**
 * For buttons beside a text field: in a browser, pressing them would take the focus from the field.
 */
export const keepFocus: object = { onMouseDown: (event: Event) => event.preventDefault() };
