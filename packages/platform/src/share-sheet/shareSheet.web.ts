import { alert } from '../alert/alert';
import type { ShareSheet } from './shareSheet';
import { sharedFile } from './simulatedShareSheet';

export const shareSheet: ShareSheet = {
  shareFile(path) {
    sharedFile.set(path);
    return new Promise((resolve) =>
      alert('Share', path.replace(/.*\//, ''), [{ text: 'Done', onPress: resolve }]),
    );
  },
};
