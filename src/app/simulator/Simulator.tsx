import type { ReactNode } from 'react';

/** In development builds in a browser: a handle at the edge that opens the phone's settings. */
export const Simulator = (): ReactNode => null;
