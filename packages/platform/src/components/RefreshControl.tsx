import type { ReactNode, Ref } from 'react';
import type { RefreshControlProps } from 'react-native';

/** What a list shows above its first row while it loads anew; a pull at its upper end starts that. */
export declare function RefreshControl(
  props: RefreshControlProps & { ref?: Ref<unknown> },
): ReactNode;
