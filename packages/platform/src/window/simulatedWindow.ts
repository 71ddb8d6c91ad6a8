import { createSetting } from '../simulator/setting';
import type { Insets } from './window';

/** The size of the phone's display; it fills the page while there is none. */
export const windowSize = createSetting<{ width: number; height: number } | null>('window', null);
/** What the system's bars cover on a usual phone. */
export const usualInsets: Insets = { top: 32, right: 0, bottom: 24, left: 0 };
/** On a desk the app stands in a phone's frame, with a phone's bars. */
const isFramed = !!globalThis.window?.frameElement;
/** What the system's bars cover; the browser's own while there are none. */
export const insets = createSetting<Insets | null>('insets', isFramed ? usualInsets : null);
export const cornerRadius = createSetting('cornerRadius', 0);

const page = globalThis.document;

/** Gives the page the size of the display, so that all that measures the window finds it. */
function resize(size: { width: number; height: number } | null) {
  const { style } = page.documentElement;
  style.width = size ? `${size.width}px` : '';
  style.height = size ? `${size.height}px` : '';
  style.background = size ? '#dfe1ea' : '';
  // What is fixed to the window is now fixed to the display.
  page.body.style.transform = size ? 'translate(0)' : '';
  const viewport = globalThis.visualViewport;
  if (!viewport) return;
  for (const side of ['width', 'height'] as const)
    if (size) Object.defineProperty(viewport, side, { value: size[side], configurable: true });
    else Reflect.deleteProperty(viewport, side);
  viewport.dispatchEvent(new Event('resize'));
}

if (page) {
  if (windowSize.get()) resize(windowSize.get());
  windowSize.subscribe(resize);
}
