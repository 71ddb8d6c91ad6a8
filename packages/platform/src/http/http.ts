export interface HttpRequest extends RequestInit {
  /** In milliseconds; a minute by default. */
  timeout?: number;
  /**
   * For events and measurements. Their outcome says nothing about the connection to the bank, as some phones block
   * their hosts.
   */
  isAnalytics?: boolean;
}

export interface Http {
  /**
   * Like the standard `fetch`. A request without a response rejects with a `TypeError` whose
   * message is "Network request failed" or "Network request timed out", an aborted one with an
   * "AbortError".
   */
  fetch(url: string, init?: HttpRequest): Promise<Response>;
}
export declare const http: Http;
