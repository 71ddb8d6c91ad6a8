/** Lets the person hand a file to another app. */
export interface ShareSheet {
  /** Resolves once the sheet has gone, whatever was chosen there. */
  shareFile(path: string, type: string): Promise<void>;
}
export declare const shareSheet: ShareSheet;
