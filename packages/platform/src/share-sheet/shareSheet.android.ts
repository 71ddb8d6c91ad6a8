import { shareAsync } from 'expo-sharing';
import type { ShareSheet } from './shareSheet';

export const shareSheet: ShareSheet = {
  shareFile: (path, type) => shareAsync(path, { mimeType: type }),
};
