/**
 * Runs a task once the touches and animations in progress have ended, after a second at the
 * latest. Gives the function that calls it off.
 */
export declare function afterInteractions(task: () => void): () => void;
