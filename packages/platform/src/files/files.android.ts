import { File, Paths } from 'expo-file-system';
import { reachableUrl } from '../http/localHosts';
import { send } from '../http/send';
import { toFileUrl } from './filePath';
import type { Files } from './files';

const fileAt = (path: string) => new File(toFileUrl(path));

export const files: Files = {
  folder: `${Paths.cache.uri.replace(/\/$/, '')}/`,
  write: async (path, content) => fileAt(path).write(content),
  async unlink(path) {
    const file = fileAt(path);
    if (file.exists) file.delete();
  },
  async stat(path) {
    const { exists, isDirectory } = Paths.info(toFileUrl(path));
    if (!exists) throw new Error('No such file');
    const { name, size } = fileAt(path);
    return { type: isDirectory ? 'directory' : 'file', name, size };
  },
  async md5(path) {
    const { md5 } = fileAt(path).info({ md5: true });
    if (!md5) throw new Error('No such file');
    return md5;
  },
  put: (path, url, { headers, signal }) =>
    // On a connection that has died, the library's upload may never settle, not even when it is aborted.
    send(
      async (request, restartTimeout) => {
        const { status } = await fileAt(path).upload(reachableUrl(url), {
          // Each upload takes a new connection. The library's previous one may have died while the phone slept, and the
          // upload would fail after a minute.
          headers: { ...headers, connection: 'close' },
          httpMethod: 'PUT',
          signal: request.signal ?? undefined,
          onProgress: restartTimeout,
        });
        return status;
      },
      { signal },
    ),
};
