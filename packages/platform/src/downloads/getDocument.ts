import { http } from '../http/http';
import { appText } from '../http/localHosts';

/** Fetches what whoever is signed in in the web views may see; also an answer that refuses it. */
export async function getDocument(url: string) {
  const answer = await http.fetch(url, { credentials: 'include' });
  return {
    status: answer.status,
    /** Where the document came from in the end. */
    url: answer.url ? appText(answer.url) : url,
    mimeType: answer.headers.get('content-type')?.split(';')[0]?.trim() || undefined,
    content: new Uint8Array(await answer.arrayBuffer()),
  };
}
