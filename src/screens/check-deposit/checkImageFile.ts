import { bytesToBase64, files, hexToBytes } from '@ledgora/platform';
import { FileContentType } from '#core/schema';

const contentTypes: Record<string, FileContentType> = {
  jpeg: FileContentType.Jpeg,
  jpg: FileContentType.Jpeg,
  png: FileContentType.Png,
  pdf: FileContentType.Pdf,
};

/** Returns undefined for file types that the bank doesn't accept. */
export function mapFilePathToFileContentType(path: string): FileContentType | undefined {
  const [, ending = ''] = /\.([^.]+)$/.exec(path.replace(/[?#].*/, '')) ?? [];
  return contentTypes[ending.toLowerCase()];
}

export const hexToBase64 = (hex: string) => bytesToBase64(hexToBytes(hex));

/** Describes a photo as the bank requires it before the upload. */
export async function describeCheckImage(path: string) {
  const [{ type, name, size }, digest] = await Promise.all([files.stat(path), files.md5(path)]);
  if (type !== 'file') throw new Error(`Expected check image upload path to be a file: ${path}`);
  const contentType = mapFilePathToFileContentType(name);
  if (!contentType) throw new Error(`Unsupported file type: ${name}`);
  return { fileName: name, byteSize: size, checksum: hexToBase64(digest), contentType };
}
