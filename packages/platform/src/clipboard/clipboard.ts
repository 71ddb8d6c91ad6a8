export interface Clipboard {
  /** Rejects when the system refuses. */
  setText(text: string): Promise<void>;
}
export declare const clipboard: Clipboard;
