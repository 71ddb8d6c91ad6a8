import { buildSettings, deviceSimulator } from '@ledgora/platform';

const phone = { width: 412, height: 915 };
/**
 * In a lower window the amount and the payee don't fit above the keypad: the phone is then drawn
 * smaller.
 */
const lowest = 740;
const frame = window.frameElement as HTMLElement | null;

/** The page around the phone, where there is one, else this page. */
export const outerPage = frame?.ownerDocument ?? document;

/**
 * On a desktop the page is far wider than a phone. The app then runs in a frame with a phone's
 * size, so that its own window has the right measures, and the page around it stays empty.
 */
export function showInPhoneFrame(): boolean {
  // A phone in landscape is wide, too.
  const { width, height } = screen;
  const isPhone = width < 600 || (height < 600 && matchMedia('(pointer: coarse)').matches);
  const isOnPhone = isPhone || navigator.webdriver;
  if (frame || isOnPhone || buildSettings.flavour === 'release') return false;
  const style = document.createElement('style');
  style.textContent = `
    body { background: #dfe1ea; }
    iframe { position: fixed; left: 50%; top: 50%; translate: -50% -50%; width: ${phone.width}px; height: clamp(${lowest}px, 100vh - 32px, ${phone.height}px); border: 0; border-radius: 24px;
      background: #fff; box-shadow: 0 12px 48px rgb(20 22 40 / 0.25); }`;
  const app = document.createElement('iframe');
  app.src = location.href;
  app.title = 'Ledgora';
  app.allow = 'clipboard-write';
  document.head.append(style);
  document.body.replaceChildren(app);
  const fit = () => {
    const { offsetWidth: width, offsetHeight: height } = app;
    app.style.scale = String(Math.min(1, innerWidth / width, (innerHeight - 32) / height));
  };
  new ResizeObserver(fit).observe(app);
  window.addEventListener('resize', fit);
  return true;
}

/** The page around it has the address bar and the console; the simulator says how large it is. */
export function followPhoneFrame() {
  if (!frame) return;
  Object.assign(window.parent, { deviceSimulator });
  const copyAddress = () => window.parent.history.replaceState(null, '', location.href);
  (window as { navigation?: EventTarget }).navigation?.addEventListener(
    'currententrychange',
    copyAddress,
  );
  deviceSimulator.windowSize.subscribe((size) => {
    frame.style.width = size ? `${size.width}px` : '';
    frame.style.height = size ? `${size.height}px` : '';
  });
}
