import { useEffect } from 'react';
import type { Picture } from './StillPage';
import type { WebViewCommands } from './WebView';

/** Returns the page's HTML without its scripts, with the typed texts and the scroll position. */
const copy = `(() => {
  const page = document.documentElement.cloneNode(true);
  for (const script of page.querySelectorAll('script')) script.remove();
  const fields = document.querySelectorAll('input, textarea');
  page.querySelectorAll('input, textarea').forEach((field, i) => {
    const { value } = fields[i];
    if (field.type === 'password') return;
    if (field.localName === 'input') field.setAttribute('value', value);
    else field.textContent = value;
  });
  const head = page.querySelector('head');
  head.insertAdjacentHTML('afterbegin', '<base href="' + document.baseURI + '">');
  head.insertAdjacentHTML('beforeend',
    '<style>html { overflow: hidden } body { translate: 0 ' + -scrollY + 'px }</style>');
  return '<!doctype html>' + page.outerHTML;
})()`;

export const copyPage = (view: WebViewCommands): Promise<string | undefined> =>
  view.evaluate(copy).then(
    (json) => JSON.parse(json) ?? undefined,
    () => undefined,
  );

export function StillPage({ html, onShown }: Picture) {
  useEffect(() => onShown, [onShown]);
  return (
    <iframe
      aria-hidden
      tabIndex={-1}
      sandbox=""
      srcDoc={html}
      onLoad={onShown}
      style={{
        position: 'absolute',
        inset: 0,
        width: '100%',
        height: '100%',
        border: 0,
        background: '#fff',
        pointerEvents: 'none',
      }}
    />
  );
}
