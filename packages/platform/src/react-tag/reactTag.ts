import type { HostInstance } from 'react-native';

/** The number by which a native view finds another one. */
export declare function reactTagOf(view: HostInstance | null | undefined): number | null;
