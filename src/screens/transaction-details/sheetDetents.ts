/** The heights at which the sheet can rest, as fractions of the screen. It opens at the first. */
export const sheetDetents = [0.8, 1];
