export type CheckSide = 'front' | 'back';

/** The sides of a check to be photographed: both, unless a simulated phone leaves one out. */
export declare function checkSides(): readonly CheckSide[];
