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

/**
 * Returns a function that turns a page's "blob:" URL into one that contains the file itself, since the app can't read the
 * former. Most pages revoke it right after the click, and a content policy may forbid to fetch it. So the page's own files
 * are kept for as long as their URLs.
 */
export const blobReader = `(() => {
  const { fetch } = window;
  const { createObjectURL, revokeObjectURL } = URL;
  const files = new Map();
  URL.createObjectURL = (file) => {
    const url = createObjectURL(file);
    files.set(url, file);
    return url;
  };
  URL.revokeObjectURL = (url) => {
    files.delete(url);
    revokeObjectURL(url);
  };
  return async (url) => {
    const file = files.get(url) ?? (await (await fetch.call(window, url)).blob());
    return new Promise((resolve, reject) => {
      const reader = new FileReader();
      reader.onload = () => resolve(reader.result);
      reader.onerror = reject;
      reader.readAsDataURL(file);
    });
  };
})()`;
