export const textTags = ['a', 'b', 'em', 'i', 'strong', 'u'] as const;
export type TextTag = (typeof textTags)[number];

/** A piece of text with the tags around it, the outermost first. */
export interface MarkedText {
  text: string;
  tags?: readonly TextTag[];
  /** The address of a link. */
  href?: string;
}

const entities: Record<string, string> = {
  amp: '&',
  apos: "'",
  gt: '>',
  hellip: '…',
  ldquo: '“',
  lsquo: '‘',
  lt: '<',
  mdash: '—',
  nbsp: '\u00a0',
  ndash: '–',
  quot: '"',
  rdquo: '”',
  rsquo: '’',
};

const decode = (text: string) =>
  text.replace(/&(?:#(\d{1,7})|#x([\da-f]{1,6})|(\w{1,10}));/gi, (whole, decimal, hex, name) => {
    if (name) return entities[name] ?? whole;
    const code = decimal ? Number(decimal) : Number.parseInt(hex, 16);
    return code <= 0x10ffff ? String.fromCodePoint(code) : whole;
  });

const isTextTag = (tag: string): tag is TextTag => textTags.includes(tag as TextTag);

function hrefIn(attributes: string) {
  const [, href] = /\bhref\s*=\s*["']([^"']*)["']/i.exec(attributes) ?? [];
  return href && decode(href);
}

const breaks: Record<string, string> = { br: '\n', li: '\n• ', p: '\n\n' };

/**
 * Reads the few marks that texts from servers carry. Nothing of the markup itself is ever shown or
 * run: tags that aren't known are left out, and their text stays.
 */
export function parseHtml(html: string): MarkedText[] {
  const parts: MarkedText[] = [];
  const open: { tag: TextTag; href?: string }[] = [];
  const add = (text: string) => {
    if (!text) return;
    const href = open.findLast((element) => element.href)?.href;
    const tags = open.map(({ tag }) => tag);
    parts.push({ text, ...(tags.length > 0 && { tags }), ...(href && { href }) });
  };

  const source = html.replace(/<(script|style)\b[\s\S]*?(<\/\1\s*>|$)|<!--[\s\S]*?(-->|$)/gi, '');
  for (const [, text = '', closing, name = '', attributes = ''] of source.matchAll(
    /([^<]+)|<(\/?)([a-z][a-z0-9]*)([^>]*)>|</gi,
  )) {
    const tag = name.toLowerCase();
    if (text) add(decode(text.replace(/\s+/g, ' ')));
    else if (closing) {
      const last = open.findLastIndex((element) => element.tag === tag);
      if (last >= 0) open.splice(last, 1);
    } else if (tag in breaks) {
      if (tag === 'br' || parts.length > 0) add(breaks[tag] ?? '');
    } else if (isTextTag(tag)) open.push({ tag, href: hrefIn(attributes) });
  }
  return parts;
}
