export interface Http {
  /**
   * Like the standard `fetch`. A request that gets no answer rejects with a `TypeError` that reads
   * "Network request failed" or "Network request timed out", an aborted one with an "AbortError".
   */
  fetch(url: string, init?: RequestInit): Promise<Response>;
}
export declare const http: Http;
