/** How high the sheet can stand, as parts of the screen; it opens at the first. */
export const sheetDetents = [0.8, 1];
