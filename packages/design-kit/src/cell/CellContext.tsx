import type { TextVariantKey } from '@ledgora/design-tokens';
import { createContext } from 'react';

export const defaultCellVariant = 'defaults';
export const defaultTitleVariant = 'body-md';

/** Passes the title's text variant from a cell to its labels. */
export const CellContext = createContext<{ titleVariant: TextVariantKey }>({
  titleVariant: defaultTitleVariant,
});
