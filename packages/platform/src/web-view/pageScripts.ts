/** The body of a function that gives an expression's value; a semicolon at its end does no harm. */
export const returning = (expression: string) => `return (${expression.replace(/;\s*$/, '')}\n)`;

/** Reaches listeners of the document and of the window alike. */
export const messageScript = (text: string) =>
  `document.dispatchEvent(new MessageEvent('message', { data: ${JSON.stringify(text)}, bubbles: true }))`;
