import { Box, type GlyphName } from '@ledgora/design-kit';
import { IconButton } from '#components/icons';
import { HeaderTitle, ScreenHeader, useStageName } from '#components/screen';
import { useSideInsets } from '#components/screen-state';

interface TitleBarAction {
  icon: GlyphName;
  /** The label for screen readers. */
  label: string;
  onPress: () => void;
}

export interface TitleBarProps {
  title?: string;
  /** Leads back, unless it has another icon. */
  leftAction?: Omit<TitleBarAction, 'icon'> & { icon?: GlyphName };
  rightAction?: TitleBarAction;
  /** In a sheet it starts below the sheet's edge, not below the status bar. */
  sheet?: boolean;
}

/** The header above web pages, which looks like the native one of other screens. */
export function TitleBar({ title, leftAction, rightAction, sheet }: TitleBarProps) {
  useStageName(title);
  return (
    <Box paddingBottom="200" backgroundColor="surface-elevated-strong" style={useSideInsets()}>
      <ScreenHeader
        sheet={sheet}
        left={leftAction && <ActionButton {...leftAction} />}
        middle={!!title && <HeaderTitle>{title}</HeaderTitle>}
        right={rightAction && <ActionButton {...rightAction} />}
      />
    </Box>
  );
}

const ActionButton = ({
  icon = 'chevron-left',
  label,
  onPress,
}: NonNullable<TitleBarProps['leftAction']>) => (
  <IconButton
    type={icon}
    emphasis="secondary"
    accessibilityLabel={label}
    disableTracking
    onPress={onPress}
  />
);
