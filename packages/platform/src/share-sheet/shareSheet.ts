/** Lets the user send a file to another app. */
export interface ShareSheet {
  /** Resolves when the sheet has closed, whatever the user has chosen. */
  shareFile(path: string, type: string): Promise<void>;
}
export declare const shareSheet: ShareSheet;
