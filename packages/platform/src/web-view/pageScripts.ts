/** Turns an expression into a function body that returns its value. A semicolon at its end is allowed. */
export const returning = (expression: string) => `return (${expression.replace(/;\s*$/, '')}\n)`;

/** Sends a "message" event that listeners of the document and of the window both receive. */
export const messageScript = (text: string) =>
  `document.dispatchEvent(new MessageEvent('message', { data: ${JSON.stringify(text)}, bubbles: true }))`;

/** Returns the text in a script of `messageScript`, and undefined for any other script. */
export function messageIn(script: string): string | undefined {
  const [, json] =
    /^document\.dispatchEvent\(new .* data: (".*"), bubbles: true \}\)\)$/.exec(script) ?? [];
  return json && JSON.parse(json);
}
