import type { Clipboard } from './clipboard';
import { clipboard as simulated } from './simulatedClipboard';

export const clipboard: Clipboard = {
  async setText(text) {
    if (simulated.refuses.get()) throw new Error('The clipboard cannot be written.');
    await globalThis.navigator?.clipboard?.writeText(text);
    simulated.text.set(text);
  },
};
