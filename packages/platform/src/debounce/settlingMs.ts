/** The second tap of a pair begins up to 300 ms after the first, and lasts a moment itself. */
export const SETTLING_MS = 400;
