import { http } from '../http/http';
import { appText } from '../http/localHosts';

/**
 * Fetches a document as the user who is signed in to the web views. Doesn't throw if the server
 * refuses it.
 */
export async function getDocument(url: string, userAgent?: string) {
  const headers = userAgent ? { 'user-agent': userAgent } : undefined;
  const answer = await http.fetch(url, { credentials: 'include', headers });
  const disposition = answer.headers.get('content-disposition') ?? '';
  return {
    status: answer.status,
    /** The document's address after redirects. */
    url: answer.url ? appText(answer.url) : url,
    /** The file's name, if the server tells it. */
    name: /filename\*?="?([^";]+)/i.exec(disposition)?.[1],
    mimeType: answer.headers.get('content-type')?.split(';')[0]?.trim() || undefined,
    content: new Uint8Array(await answer.arrayBuffer()),
  };
}
