import { createHash, randomBytes } from 'node:crypto';
import type { CreateFileUploadLinkInput, FileContentType } from './api.generated';
import type { BankBusiness } from './BankBusiness';

const mediaTypes: Record<FileContentType, string> = {
  JPEG: 'image/jpeg',
  PNG: 'image/png',
  PDF: 'application/pdf',
};

interface StoredFile {
  /** The only business that can use the file. */
  readonly owner: BankBusiness;
  readonly headers: { name: string; value: string }[];
  readonly byteSize: number;
  readonly type: string;
  bytes?: Uint8Array<ArrayBuffer>;
}

const createId = () => randomBytes(18).toString('base64url');

/** Files that customers send, each to an address of its own. */
export class Files {
  /** Files that are announced, by the ids of their links. */
  readonly #expected = new Map<string, StoredFile>();
  /** Files that have arrived, by the ids that they get once they are complete. */
  readonly #files = new Map<string, StoredFile>();

  expect({ byteSize, checksum, contentType }: CreateFileUploadLinkInput, owner: BankBusiness) {
    const signedId = createId();
    const type = mediaTypes[contentType];
    const headers = [
      { name: 'Content-Type', value: type },
      { name: 'Content-MD5', value: checksum },
    ];
    this.#expected.set(signedId, { owner, headers, byteSize, type });
    return { signedId, headers };
  }

  isExpectedFrom(owner: BankBusiness, signedId: string): boolean {
    return this.#expected.get(signedId)?.owner === owner;
  }

  /** Stores a file if it is the one that was announced. */
  receive(signedId: string, bytes: Uint8Array<ArrayBuffer>, headers: Headers): boolean {
    const file = this.#expected.get(signedId);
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

  /** Keeps a file that has arrived, under an id of its own. */
  finalize(signedId: string, owner: BankBusiness): string | undefined {
    const file = this.#expected.get(signedId);
    if (!file?.bytes || file.owner !== owner) return undefined;
    const id = createId();
    this.#files.set(id, file);
    return id;
  }

  find(id: string, owner?: BankBusiness) {
    const file = this.#files.get(id);
    return owner && file?.owner !== owner ? undefined : file;
  }
}
