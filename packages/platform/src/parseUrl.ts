export const parseUrl = (url: string): URL | undefined =>
  URL.canParse(url) ? new URL(url) : undefined;
