import { setStringAsync } from 'expo-clipboard';
import type { Clipboard } from './clipboard';

export const clipboard: Clipboard = {
  async setText(text) {
    if (!(await setStringAsync(text))) throw new Error('The clipboard cannot be written.');
  },
};
