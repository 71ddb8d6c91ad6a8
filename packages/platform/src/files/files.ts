export interface FileFacts {
  type: 'file' | 'directory';
  /** The file's name with its ending, without its folder. */
  name: string;
  /** The size in bytes. */
  size: number;
}

/** The app's own files. A path may begin with "file://", which changes nothing. */
export interface Files {
  /** Ends with a slash. The system may delete its files when storage runs low. */
  folder: string;
  /** Replaces an existing file. */
  write(path: string, content: Uint8Array): Promise<void>;
  /** Also resolves when there is no such file. */
  unlink(path: string): Promise<void>;
  /** Rejects if there is no such file. */
  stat(path: string): Promise<FileFacts>;
  /** Returns lower-case hexadecimal text. */
  md5(path: string): Promise<string>;
  /**
   * Uploads a file directly from storage, by an HTTP PUT with these headers, and returns the
   * response's status. Rejects with an "AbortError" once `signal` has aborted.
   */
  put(
    path: string,
    url: string,
    options: { headers: Record<string, string>; signal?: AbortSignal },
  ): Promise<number>;
}
export declare const files: Files;
