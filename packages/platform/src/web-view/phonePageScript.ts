import { blobReader } from './pageScripts';
import type { DownloadRequest } from './WebView';

/** What the page's script reports to the app, beside the page's own messages. */
export type PhonePageNote =
  /** A new document has started. */
  | { type: 'started'; url: string }
  | { type: 'result'; id: number; json?: string; error?: string }
  | ({ type: 'download' } & DownloadRequest);

/**
 * Runs first in the main frame of each page. The system lets every frame inside a page send
 * messages to the app, so this script puts a secret word before those of the page itself. The page
 * can read the source of every function that it can reach, so none of them may contain the word.
 */
export const phonePageScript = (word: string, scrolls: boolean) => `
(() => {
  'use strict';
  if (window.ReactNativeWebView?.note) return;
  const word = '${word}';
  const channel = window.ReactNativeWebView;
  window.ReactNativeWebView = {
    postMessage: (text) => channel.postMessage(word + ':' + text),
    note: (note) => channel.postMessage(word + '!' + JSON.stringify(note)),
  };
  const readBlob = ${blobReader};
  const offer = async (address, type, name) => {
    const url = address.startsWith('blob:') ? await readBlob(address).catch(() => address) : address;
    window.ReactNativeWebView.note({
      type: 'download',
      url,
      mimeType: /^data:([^;,]+)/.exec(url)?.[1] ?? (type || undefined),
      suggestedFilename: name || undefined,
    });
  };
  addEventListener('click', (event) => {
    const link = event.composedPath().find((target) => target instanceof HTMLAnchorElement);
    const isFile = link && (link.hasAttribute('download') || link.protocol === 'data:');
    if (!isFile || event.defaultPrevented) return;
    event.preventDefault();
    void offer(link.href, link.type, link.download);
  });
  // Scripts also click links outside the document, whose events don't reach the listener above.
  window.navigation?.addEventListener('navigate', (event) => {
    if (typeof event.downloadRequest !== 'string') return;
    event.preventDefault();
    void offer(event.destination.url, event.sourceElement?.type, event.downloadRequest);
  });
  // The app has no microphone. The system refuses the camera to who asks for both.
  const media = navigator.mediaDevices;
  const getMedia = media?.getUserMedia.bind(media);
  if (getMedia)
    media.getUserMedia = (constraints) =>
      getMedia(constraints?.video ? { ...constraints, audio: false } : constraints);
  window.ReactNativeWebView.note({ type: 'started', url: location.href });
  ${scrolls ? '' : "addEventListener('DOMContentLoaded', () => { document.documentElement.style.overflow = 'hidden'; });"}
})();
`;

/** Runs a function body in the page and reports its result. */
export const notedResult = (id: number, body: string) => `(() => {
  const note = { type: 'result', id: ${id} };
  try {
    note.json = JSON.stringify((() => { ${body} })()) ?? 'null';
  } catch (error) {
    note.error = String(error);
  }
  window.ReactNativeWebView.note(note);
})()`;

/**
 * Reads a message of the page. Returns undefined without the word: the message comes from a frame inside the page.
 */
export function readPhoneMessage(word: string, data: string): string | PhonePageNote | undefined {
  if (data.startsWith(`${word}:`)) return data.slice(word.length + 1);
  if (data.startsWith(`${word}!`)) return JSON.parse(data.slice(word.length + 1));
  return undefined;
}
