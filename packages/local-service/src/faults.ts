/**
 * The faults that a request to the bank can be given; "ok" is none. "cut" ends the connection before the
 * bank has done anything, "answerLost" after it has done what was asked.
 */
export const faults = [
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
export type Fault = (typeof faults)[number];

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

/** The faults that a request for a file or a page can be given. "stalled" never gets an answer. */
export const fileFaults = ['ok', 404, 500, 'slow', 'cut', 'stalled'] as const;
export type FileFault = (typeof fileFaults)[number];

/** A fault for all requests, or a list of them that counts for one request each. */
export type InTurn<Fault> = Fault | Fault[];

export const SLOW_MS = 3000;
