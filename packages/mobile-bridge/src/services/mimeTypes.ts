export enum MimeType {
  Csv = 'text/csv',
  Gif = 'image/gif',
  Glb = 'model/gltf-binary',
  Hls = 'application/x-mpegURL',
  Html = 'text/html',
  Jpeg = 'image/jpeg',
  Js = 'text/javascript',
  Json = 'application/json',
  Mov = 'video/quicktime',
  Mp4 = 'video/mp4',
  Webm = 'video/webm',
  Pdf = 'application/pdf',
  Png = 'image/png',
  Text = 'text/plain',
  Usdz = 'model/vnd.usdz+zip',
  Zip = 'application/zip',
  Webp = 'image/webp',
  Heic = 'image/heic',
  Svg = 'image/svg+xml',
}

const extensions: Record<MimeType, string> = {
  [MimeType.Csv]: '.csv',
  [MimeType.Gif]: '.gif',
  [MimeType.Glb]: '.glb',
  [MimeType.Hls]: '.m3u8',
  [MimeType.Html]: '.html',
  [MimeType.Jpeg]: '.jpg',
  [MimeType.Js]: '.js',
  [MimeType.Json]: '.json',
  [MimeType.Mov]: '.mov',
  [MimeType.Mp4]: '.mp4',
  [MimeType.Webm]: '.webm',
  [MimeType.Pdf]: '.pdf',
  [MimeType.Png]: '.png',
  [MimeType.Text]: '.txt',
  [MimeType.Usdz]: '.usdz',
  [MimeType.Zip]: '.zip',
  [MimeType.Webp]: '.webp',
  [MimeType.Heic]: '.heic',
  [MimeType.Svg]: '.svg',
};
const types = new Map(Object.entries(extensions).map(([type, extension]) => [extension, type]));
types.set('.jpeg', MimeType.Jpeg);

/** With its dot; none for types that are not listed. */
export const getExtensionFromMimeType = (type: string): string | undefined =>
  Object.hasOwn(extensions, type) ? extensions[type as MimeType] : undefined;

export const getMimeTypeFromFilename = (name: string): string | undefined =>
  types.get(/\.[^.]*$/.exec(name.toLowerCase())?.[0] ?? '');
