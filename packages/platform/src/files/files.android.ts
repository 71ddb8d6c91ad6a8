import { File, Paths } from 'expo-file-system';
import type { Files } from './files';

export const files: Files = {
  folder: `${Paths.cache.uri.replace(/\/$/, '')}/`,
  write: async (path, content) => new File(path).write(content),
  async unlink(path) {
    const file = new File(path);
    if (file.exists) file.delete();
  },
};
