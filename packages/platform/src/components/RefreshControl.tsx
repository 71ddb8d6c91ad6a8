import type { ReactNode, Ref } from 'react';
import type { RefreshControlProps } from 'react-native';

/**
 * The spinner above a list's first row while the list reloads. The user starts that by pulling the
 * list down.
 */
export declare function RefreshControl(
  props: RefreshControlProps & { ref?: Ref<unknown> },
): ReactNode;
