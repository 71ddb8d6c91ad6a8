import { http } from '../http/http';
import { files } from './files';

/**
 * Fetches a document into a file and gives the status of the answer. Only a good one is kept, and
 * none once `signal` has aborted.
 */
export async function getFile(url: string, path: string, signal?: AbortSignal): Promise<number> {
  const answer = await http.fetch(url, { signal });
  if (!answer.ok) return answer.status;
  const content = new Uint8Array(await answer.arrayBuffer());
  if (signal?.aborted) throw new Error('Aborted');
  await files.write(path, content);
  return answer.status;
}
