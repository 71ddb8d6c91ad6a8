import { createSetting } from '../simulator/setting';
import type { Insets } from './window';

/** The size of the phone's display; null if it fills the page. */
export const windowSize = createSetting<{ width: number; height: number } | null>('window', null);
/** The insets of the system's bars on a typical phone. */
export const usualInsets: Insets = { top: 32, right: 0, bottom: 24, left: 0 };
/** On a computer, the app runs inside the frame of a phone with its bars. */
const isFramed = !!globalThis.window?.frameElement;
/** The insets of the system's bars; null for the browser's own. */
export const insets = createSetting<Insets | null>('insets', isFramed ? usualInsets : null);
export const cornerRadius = createSetting('cornerRadius', 0);

const page = globalThis.document;

/** Makes the page as large as the display, for everything that measures the window. */
function resize(size: { width: number; height: number } | null) {
  const { style } = page.documentElement;
  style.width = size ? `${size.width}px` : '';
  style.height = size ? `${size.height}px` : '';
  style.background = size ? '#dfe1ea' : '';
  // Elements that are fixed to the window are now fixed to the display.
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
