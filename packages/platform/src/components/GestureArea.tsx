import type { PropsWithChildren, ReactNode } from 'react';

/** Fills its parent; gestures are recognized inside it only. */
export declare function GestureArea(props: PropsWithChildren): ReactNode;
