import { http } from '../http/http';
import { appText } from '../http/localHosts';

/** Fetches what whoever is signed in in the web views may see. */
export async function getDocument(url: string) {
  const answer = await http.fetch(url, { credentials: 'include' });
  if (!answer.ok) throw new Error(`The answer had the status ${answer.status}`);
  return {
    /** Where the document came from in the end. */
    url: answer.url ? appText(answer.url) : url,
    mimeType: answer.headers.get('content-type')?.split(';')[0]?.trim() || undefined,
    content: new Uint8Array(await answer.arrayBuffer()),
  };
}
