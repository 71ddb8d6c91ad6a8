import { http } from '../http/http';
import { files } from './files';

/**
 * Downloads a document into a file and returns the response's status. The file is only kept after a
 * successful response, and not if `signal` has aborted.
 */
export async function getFile(url: string, path: string, signal?: AbortSignal): Promise<number> {
  const answer = await http.fetch(url, { signal });
  if (!answer.ok) return answer.status;
  const content = new Uint8Array(await answer.arrayBuffer());
  if (signal?.aborted) throw new Error('Aborted');
  await files.write(path, content);
  return answer.status;
}
