/** The body of a function that gives an expression's value; a semicolon at its end does no harm. */
export const returning = (expression: string) => `return (${expression.replace(/;\s*$/, '')}\n)`;

/** Reaches listeners of the document and of the window alike. */
export const messageScript = (text: string) =>
  `document.dispatchEvent(new MessageEvent('message', { data: ${JSON.stringify(text)}, bubbles: true }))`;

/** The text in a script of `messageScript`; none in any other. */
export function messageIn(script: string): string | undefined {
  const [, json] =
    /^document\.dispatchEvent\(new .* data: (".*"), bubbles: true \}\)\)$/.exec(script) ?? [];
  return json && JSON.parse(json);
}
