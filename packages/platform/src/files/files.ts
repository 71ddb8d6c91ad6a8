export interface FileFacts {
  type: 'file' | 'directory';
  /** The file's name with its ending, without its folder. */
  name: string;
  /** The size in bytes. */
  size: number;
}

/** Files of the app alone. A path may begin with "file://", which changes nothing. */
export interface Files {
  /** Ends with a slash. The system may empty it when room gets scarce. */
  folder: string;
  /** Puts a file in the place of what was there. */
  write(path: string, content: Uint8Array): Promise<void>;
  /** Also resolves when there is no such file. */
  unlink(path: string): Promise<void>;
  /** Rejects when nothing lies there. */
  stat(path: string): Promise<FileFacts>;
  /** Gives lower-case hexadecimal text. */
  md5(path: string): Promise<string>;
  /**
   * Sends a file by an HTTP PUT with these headers, straight from where it lies, and gives the status
   * of the answer. Rejects with an "AbortError" once `signal` has aborted.
   */
  put(
    path: string,
    url: string,
    options: { headers: Record<string, string>; signal?: AbortSignal },
  ): Promise<number>;
}
export declare const files: Files;
