import type { ReactNode } from 'react';

/** Stands once around the whole app and watches the on-screen keyboard for `keyboard.height`. */
export declare function KeyboardProvider(props: { children: ReactNode }): ReactNode;
