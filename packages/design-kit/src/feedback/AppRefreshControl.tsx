import { useTheme } from '@ledgora/design-tokens';
import { RefreshControl } from '@ledgora/platform/components';
import type { ComponentProps } from 'react';

export type AppRefreshControlProps = ComponentProps<typeof RefreshControl>;

/** Pull to refresh, in the theme's colours. */
export function AppRefreshControl(props: AppRefreshControlProps) {
  const { colors } = useTheme();
  return (
    <RefreshControl
      {...props}
      colors={[colors['bg-fill-brand']]}
      tintColor={colors['bg-backdrop']}
      style={[{ zIndex: 99 }, props.style]}
    />
  );
}
