import { type AppTheme, type BoxProps as BoxPropsOf, createBox } from '@ledgora/design-tokens';

export type BoxProps = BoxPropsOf<AppTheme>;

/** The box that every screen is laid out with. */
export const Box = createBox<AppTheme>();
