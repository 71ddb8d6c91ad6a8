import { backButton } from '../back-button/simulatedBackButton';
import { settlingTime } from '../debounce/settlingTime.web';
import { reachableUrl } from '../http/localHosts';

const style = `
.system-browser { position: fixed; inset: 0; width: 100%; height: 100%; max-width: none; max-height: none;
  margin: 0; padding: 0; border: 0; display: flex; flex-direction: column; background: #fff;
  -webkit-user-select: none; user-select: none; animation: system-browser-in 240ms cubic-bezier(0.2, 0.8, 0.2, 1); }
.system-browser::backdrop { background: none; }
.system-browser header { display: flex; align-items: center; gap: 12px; height: 52px; padding: 0 8px;
  border-bottom: 1px solid #e2e4e8; font: 14px/20px Inter, sans-serif; color: #3c4046; }
.system-browser button { width: 40px; height: 40px; border: 0; border-radius: 20px; background: none;
  font-size: 22px; line-height: 1; color: inherit; cursor: pointer; }
.system-browser iframe { flex: 1; border: 0; animation: system-browser-settles; }
@keyframes system-browser-settles { from, to { pointer-events: none; } }
@keyframes system-browser-in { from { translate: 0 40px; opacity: 0; } }
@media (prefers-reduced-motion: reduce) { .system-browser { animation: none; } }`;

/**
 * Opens a page in the phone's browser, over the app. Resolves with the address by which the page
 * calls the app back, or with undefined if the user closes the browser.
 */
export const openSystemBrowser = (url: string): Promise<string | undefined> =>
  new Promise((resolve) => {
    const address = new URL(reachableUrl(url));
    const dialog = document.createElement('dialog');
    dialog.className = 'system-browser';
    dialog.setAttribute('aria-label', `Browser, ${address.hostname}`);
    const sheet = document.createElement('style');
    sheet.textContent = style;
    const bar = document.createElement('header');
    const close = document.createElement('button');
    close.textContent = '×';
    close.setAttribute('aria-label', 'Close browser');
    const host = document.createElement('span');
    host.textContent = address.hostname;
    const frame = document.createElement('iframe');
    frame.src = address.href;
    frame.title = 'Sign in';
    // Ignores the second press of a double click, which may come later than that of a double tap.
    frame.style.animationDuration = `${1.5 * settlingTime.get()}ms`;
    bar.append(close, host);
    dialog.append(sheet, bar, frame);

    const finish = (callback: string | undefined) => {
      window.removeEventListener('message', listen);
      releaseBackButton();
      dialog.remove();
      resolve(callback);
    };
    // Any page can send messages. Only those of this frame count, while it is at its first origin.
    const listen = ({ source, origin, data }: MessageEvent) => {
      if (source !== frame.contentWindow || origin !== address.origin) return;
      if (data?.type === 'redirect' && typeof data.url === 'string') finish(data.url);
      if (data?.type === 'cancel') finish(undefined);
    };
    window.addEventListener('message', listen);
    const releaseBackButton = backButton.onPress(() => {
      finish(undefined);
      return true;
    });
    close.onclick = () => finish(undefined);
    dialog.addEventListener('cancel', () => finish(undefined));
    document.body.append(dialog);
    dialog.showModal();
  });
