export interface HttpRequest extends RequestInit {
  /** Milliseconds after which a request without an answer is given up; a minute by default. */
  timeout?: number;
}

export interface Http {
  /**
   * Like the standard `fetch`. A request that gets no answer rejects with a `TypeError` that reads
   * "Network request failed" or "Network request timed out", an aborted one with an "AbortError".
   */
  fetch(url: string, init?: HttpRequest): Promise<Response>;
}
export declare const http: Http;
