/** A file as it is sent over the channel: each byte is one character of `content`. */
export interface RemoteFile {
  metadata: { name: string; type: string; lastModified: number };
  content: string;
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null;

export const isRemoteFile = (value: unknown): value is RemoteFile =>
  isRecord(value) &&
  isRecord(value.metadata) &&
  ['name', 'type', 'lastModified'].every((key) => key in (value.metadata as object)) &&
  typeof value.content === 'string';

/** Reads a file synchronously, which only `XMLHttpRequest` can; empty if that fails. */
export function readFileSync(file: File): string {
  const url = URL.createObjectURL(file);
  try {
    const request = new XMLHttpRequest();
    request.open('GET', url, false);
    request.overrideMimeType('text/plain; charset=x-user-defined');
    request.send();
    return request.status === 200 ? request.responseText : '';
  } catch {
    return '';
  } finally {
    URL.revokeObjectURL(url);
  }
}

/** Bytes from 0x80 on are read as characters from U+F780 on; the byte is their low eight bits. */
export const decodeBinaryString = (text: string) =>
  Uint8Array.from(text, (character) => character.charCodeAt(0) & 0xff);
