import type { Files } from './files';
import { simulatedFiles } from './simulatedFiles';

export const files: Files = {
  folder: 'file:///phone/cache/',
  write: async (path, content) => simulatedFiles.set({ ...simulatedFiles.get(), [path]: content }),
  async unlink(path) {
    const { [path]: _gone, ...others } = simulatedFiles.get();
    simulatedFiles.set(others);
  },
};
