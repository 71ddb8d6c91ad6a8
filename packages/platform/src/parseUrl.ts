/** Returns nothing for a text that isn't a URL. A `data:` URL is parsed without its content. */
export function parseUrl(url: string): URL | undefined {
  // A phone would take seconds to parse a whole file.
  const address = /^data:[^,]*/i.exec(url)?.[0] ?? url;
  return URL.canParse(address) ? new URL(address) : undefined;
}
