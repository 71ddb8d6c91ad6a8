import type { AppTheme, TextVariantKey } from '@ledgora/design-tokens';
import { createContext } from 'react';

export const defaultCellVariant = 'defaults';
export const defaultTitleVariant = 'body-md';

/** What a cell tells its content. */
export const CellContext = createContext<{ titleVariant: TextVariantKey<AppTheme> }>({
  titleVariant: defaultTitleVariant,
});
