import type { ReactNode } from 'react';

/** Used once, around the whole app. Watches the on-screen keyboard for `keyboard.height`. */
export declare function KeyboardProvider(props: { children: ReactNode }): ReactNode;
