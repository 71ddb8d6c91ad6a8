/** Files of the app alone. A path is an address that begins with "file://". */
export interface Files {
  /** Ends with a slash. The system may empty it when room gets scarce. */
  folder: string;
  /** Puts a file in the place of what was there. */
  write(path: string, content: Uint8Array): Promise<void>;
  /** Also resolves when there is no such file. */
  unlink(path: string): Promise<void>;
}
export declare const files: Files;
