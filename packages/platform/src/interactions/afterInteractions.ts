/**
 * Runs a task once the current touches and animations have ended, after a second at the latest.
 * Returns a function that cancels it.
 */
export declare function afterInteractions(task: () => void): () => void;
