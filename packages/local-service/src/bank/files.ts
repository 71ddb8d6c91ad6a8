import { createHash, randomBytes } from 'node:crypto';
import type { CreateFileUploadLinkInput, FileContentType } from './api.generated';

const mediaTypes: Record<FileContentType, string> = {
  JPEG: 'image/jpeg',
  PNG: 'image/png',
  PDF: 'application/pdf',
};

interface StoredFile {
  readonly headers: { name: string; value: string }[];
  readonly byteSize: number;
  readonly type: string;
  bytes?: Uint8Array<ArrayBuffer>;
  isFinal?: boolean;
}

/** Files that customers send, each to an address of its own. */
export class Files {
  readonly #files = new Map<string, StoredFile>();

  expect({ byteSize, checksum, contentType }: CreateFileUploadLinkInput) {
    const signedId = randomBytes(18).toString('base64url');
    const type = mediaTypes[contentType];
    const headers = [
      { name: 'Content-Type', value: type },
      { name: 'Content-MD5', value: checksum },
    ];
    this.#files.set(signedId, { headers, byteSize, type });
    return { signedId, headers };
  }

  /** Takes a file in when it is the one that was announced. */
  receive(signedId: string, bytes: Uint8Array<ArrayBuffer>, headers: Headers): boolean {
    const file = this.#files.get(signedId);
    const digest = createHash('md5').update(bytes).digest('base64');
    if (
      !file ||
      file.bytes ||
      bytes.length !== file.byteSize ||
      !file.headers.every(({ name, value }) => headers.get(name) === value) ||
      headers.get('content-md5') !== digest
    )
      return false;
    file.bytes = bytes;
    return true;
  }

  finalize(signedId: string): boolean {
    const file = this.#files.get(signedId);
    if (!file?.bytes) return false;
    file.isFinal = true;
    return true;
  }

  find(signedId: string) {
    const file = this.#files.get(signedId);
    return file?.isFinal ? file : undefined;
  }
}
