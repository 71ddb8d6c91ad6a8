import { useI18n } from '@ledgora/i18n';
import { IconButton } from '#components/icons';
import { ActionsPopoverMenu, type MenuAction } from '#components/popover-menu';
import { IconButtonGroup } from './IconButtonGroup';
import { headerActionButtonsStrings } from './strings';

interface HeaderActionButtonsProps {
  menuActions: readonly MenuAction[];
  /** Opens the receipt. Absent without one. */
  onInfoPress?: () => void;
}

export function HeaderActionButtons({ menuActions, onInfoPress }: HeaderActionButtonsProps) {
  const [i18n] = useI18n(headerActionButtonsStrings);
  const info = onInfoPress && {
    type: 'info' as const,
    accessibilityLabel: i18n.translate('info'),
    trackingName: 'TransactionDetailsInfoButton',
    onPress: onInfoPress,
  };
  if (menuActions.length === 0) return info && <IconButton emphasis="secondary" {...info} />;
  return (
    <ActionsPopoverMenu
      label={i18n.translate('more')}
      actions={menuActions}
      renderActivator={({ active, toggle, anchorRef }) => {
        const more = {
          type: 'menu' as const,
          accessibilityLabel: i18n.translate('more'),
          trackingName: 'TransactionDetailsMoreButton',
          anchorRef,
          onPress: toggle,
        };
        return info ? (
          <IconButtonGroup buttons={[info, { ...more, active }]} />
        ) : (
          <IconButton emphasis="secondary" {...more} />
        );
      }}
    />
  );
}
