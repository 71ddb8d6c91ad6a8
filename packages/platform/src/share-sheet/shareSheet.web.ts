import { alert } from '../alert/alert';
import { automated } from '../simulator/automated';
import type { ShareSheet } from './shareSheet';
import { sharedFile } from './simulatedShareSheet';

export const shareSheet: ShareSheet = {
  async shareFile(path) {
    sharedFile.set(path);
    if (automated) return;
    await new Promise<void>((resolve) =>
      alert('Share', path.replace(/.*\//, ''), [{ text: 'Done', onPress: resolve }]),
    );
  },
};
