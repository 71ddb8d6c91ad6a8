import { http } from '../http/http';
import { files } from './files';

/** Fetches a document into a file and gives the status of the answer. Only a good one is kept. */
export async function getFile(url: string, path: string): Promise<number> {
  const answer = await http.fetch(url);
  if (answer.ok) await files.write(path, new Uint8Array(await answer.arrayBuffer()));
  return answer.status;
}
