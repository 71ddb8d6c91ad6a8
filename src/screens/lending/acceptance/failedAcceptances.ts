/**
 * The businesses that were last told that their acceptance failed. When it turns out to have opened the line
 * of credit, they have to hear that, too.
 */
export const failedAcceptances = new Set<string | undefined>();
