export interface PushMessage {
  title?: string;
  body?: string;
  data?: Record<string, unknown>;
}

export interface PushMessages {
  /** Registers the phone for remote messages; none when it cannot be reached by them. */
  getToken(): Promise<string | null>;
  onTokenChange(listener: (token: string) => void): () => void;
  /** Dismisses all notifications and deletes the push token. None arrive until `getToken` is called again. */
  forget(): Promise<unknown>;
  /** A message that arrives while the app is in front; the system shows nothing then. */
  onMessage(listener: (message: PushMessage) => void): () => void;
  /** A notification that the user pressed while the app was already running. */
  onOpened(listener: (message: PushMessage) => void): () => void;
  /** The notification that launched the app, given once. */
  getInitialMessage(): Promise<PushMessage | null>;
}
export declare const pushMessages: PushMessages;
