import { iife } from '@ledgora/mobile-bridge';

/** Passes the requests of the assistant's page on to the app. */
export const pageLoadScript = iife(`
  if (window.__kivaroScriptInjected__) return;
  window.__kivaroScriptInjected__ = true;
  document.documentElement?.setAttribute('mobile-keyboard-visible', 'false');
  window.addEventListener('kivaro-action', (event) => {
    try {
      const { action, detail } = event;
      window.ReactNativeWebView.postMessage(JSON.stringify({ action, detail }));
    } catch {}
  });
`);

/** The page limits the chat to the height of a browser window; here it can fill the screen. */
export const chatBodyScript = iife(`
  const body = document.querySelector('div[class^="_ChatContainer"] > div');
  if (body) body.style.maxHeight = '';
`);

/**
 * Clears the question. It calls the element's own setter, since the page's framework would overlook
 * a plain assignment.
 */
export const dismissScript = iife(`
  const field = document.querySelector('textarea[name="kivaroMessage"]');
  if (field) {
    Object.getOwnPropertyDescriptor(HTMLTextAreaElement.prototype, 'value').set.call(field, '');
    field.dispatchEvent(new Event('input', { bubbles: true }));
    field.blur();
  }
  window.dispatchEvent(new Event('kivaro-dismiss-input'));
`);

export const safeAreaScript = (insets: { top: number; left: number; right: number }) =>
  iife(`
    const style = document.documentElement?.style;
    style?.setProperty('--rn-safe-area-top', '${insets.top}px');
    style?.setProperty('--rn-safe-area-left', '${insets.left}px');
    style?.setProperty('--rn-safe-area-right', '${insets.right}px');
  `);

const setViewport = (windowHeight: number) => `
    const viewportHeight = height > 0 ? ${windowHeight} - height : ${windowHeight};
    root?.style.setProperty('--viewport-height', viewportHeight + 'px');
    const detail = { height, viewportHeight, immediate: true };
    window.dispatchEvent(new CustomEvent('keyboardchange', { detail }));`;

export const keyboardScript = (height: number, windowHeight: number) =>
  iife(`
    const root = document.documentElement;
    const height = ${height};
    root?.style.setProperty('--keyboard-height', height + 'px');
    root?.setAttribute('mobile-keyboard-visible', String(height > 0));
    ${setViewport(windowHeight)}
  `);

/** For a changed window size while the keyboard stays as it is. */
export const viewportScript = (windowHeight: number) =>
  iife(`
    const root = document.documentElement;
    const height = parseFloat(root?.style.getPropertyValue('--keyboard-height')) || 0;
    ${setViewport(windowHeight)}
  `);
