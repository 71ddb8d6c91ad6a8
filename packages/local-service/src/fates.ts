/** What may become of a request to the bank. */
export const fates = [
  'ok',
  'slow',
  'invalidToken',
  'unauthorized',
  'tfaEnrollment',
  'forbidden',
  'noBankingAccess',
  'missingPermission',
  'partialData',
  'userError',
  'userErrorBesideId',
  'cut',
  'answerLost',
  402,
  500,
  503,
] as const;
export type Fate = (typeof fates)[number];

/** What isn't an operation of the bank, but is sent, shown or fetched by its address. */
export const fileKinds = [
  'upload',
  'image',
  'receipt',
  'pdf',
  'cardNumber',
  'cardKey',
  'adminPage',
] as const;
export type FileKind = (typeof fileKinds)[number];

/** What may become of a file or a page. "stalled" never gets an answer. */
export const fileFates = ['ok', 404, 500, 'slow', 'cut', 'stalled'] as const;
export type FileFate = (typeof fileFates)[number];

/** A fate for all requests, or a list of them that counts for one request each. */
export type InTurn<Fate> = Fate | Fate[];

export const SLOW_MS = 3000;
