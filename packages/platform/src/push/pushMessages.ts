export interface PushMessage {
  title?: string;
  body?: string;
  data?: Record<string, unknown>;
}

export interface PushMessages {
  /** Registers the phone for push messages. Null if it can't receive any. */
  getToken(): Promise<string | null>;
  onTokenChange(listener: (token: string) => void): () => void;
  /** Dismisses all notifications and deletes the push token. None arrive until `getToken` is called again. */
  forget(): Promise<unknown>;
  /** Receives messages while the app is in front, when the system shows no notification. */
  onMessage(listener: (message: PushMessage) => void): () => void;
  /** A notification that the user pressed while the app was already running. */
  onOpened(listener: (message: PushMessage) => void): () => void;
  /** The notification that launched the app. Returned only once. */
  getInitialMessage(): Promise<PushMessage | null>;
}
export declare const pushMessages: PushMessages;
