import { type AppTheme, createText, type TextProps as TextPropsOf } from '@ledgora/design-tokens';

export type TextProps = TextPropsOf<AppTheme>;

/** The text of every screen; it names a variant and, where it differs, a colour. */
export const Text = createText<AppTheme>();
