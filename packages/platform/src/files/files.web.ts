import { md5 } from '../crypto/digest';
import { http } from '../http/http';
import { toFileUrl } from './filePath';
import type { Files } from './files';
import { simulatedFiles } from './simulatedFiles';

function contentOf(path: string) {
  const content = simulatedFiles.get()[toFileUrl(path)];
  if (!content) throw new Error('No such file');
  return content.slice();
}

export const files: Files = {
  folder: 'file:///phone/cache/',
  write: async (path, content) =>
    simulatedFiles.set({ ...simulatedFiles.get(), [toFileUrl(path)]: content }),
  async unlink(path) {
    const { [toFileUrl(path)]: _gone, ...others } = simulatedFiles.get();
    simulatedFiles.set(others);
  },
  stat: async (path) => ({
    type: 'file',
    name: path.replace(/^.*\//, ''),
    size: contentOf(path).length,
  }),
  md5: async (path) => md5(contentOf(path)),
  async put(path, url, request) {
    const { status } = await http.fetch(url, { ...request, method: 'PUT', body: contentOf(path) });
    return status;
  },
};
