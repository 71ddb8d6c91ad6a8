import { type BoxProps, ReanimatedBox } from '@ledgora/design-kit';
import type { ComponentProps } from 'react';

/** The thin line between two rows. */
export const Divider = (
  props: Omit<ComponentProps<typeof ReanimatedBox>, keyof BoxProps> & BoxProps,
) => <ReanimatedBox {...props} height={1} backgroundColor="border-subtle" />;
