import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { useDebouncedPresses } from '@ledgora/platform';
import { useNavigation } from '@react-navigation/native';
import { useAdminCardPage } from '#components/card-rows';
import { IconButtonWithLabel, useMaxLabelScale } from '#components/icons';
import { ActionsPopoverMenu, type MenuAction } from '#components/popover-menu';
import { CardKind, CardStatus } from '#core/schema';
import { use2FA } from '#identity';
import type { CardOnScreen } from './cardBanner';
import { cardContentStrings } from './strings';
import { useToggleCardLock } from './useToggleCardLock';

/** The actions for a card that is active or locked. */
export function CardActions({ card }: { card: CardOnScreen }) {
  const [i18n] = useI18n(cardContentStrings);
  const navigation = useNavigation();
  const { tfaEnabled, tfaSetupAlert } = use2FA();
  const { isLocked, loading, toggleLock } = useToggleCardLock(card);
  // The second tap of a double tap on "Lock" would unlock the card again.
  useDebouncedPresses(isLocked);
  const openAdminPage = useAdminCardPage();
  const labels = [
    i18n.translate(isLocked ? 'unlock' : 'lock'),
    i18n.translate('details'),
    i18n.translate('more'),
  ] as const;
  const maxLabelScale = useMaxLabelScale(labels, labels.length);
  if (!isLocked && card.status !== CardStatus.Active) return null;

  /** Opens a page that requires two-step authentication. */
  const open = (page: 'CardDetails' | 'ResetPin') => {
    if (tfaEnabled) navigation.navigate(page, { cardId: card.id });
    else tfaSetupAlert();
  };

  const { dailyAtmWithdrawalLimit, remainingDailyAtmWithdrawal } = card;
  const isPhysical = card.kind === CardKind.Physical;
  const actions: MenuAction[] = [
    {
      id: 'replace-card',
      icon: 'cancel-credit-card',
      label: i18n.translate('replaceCard'),
      trackingName: 'CardActionsReplaceCardButton',
      onPress: () => openAdminPage(card.id, 'replace'),
    },
  ];
  if (isPhysical && !isLocked)
    actions.push({
      id: 'reset-pin',
      icon: 'reset-pin',
      label: i18n.translate('resetPin'),
      trackingName: 'CardActionsResetPinButton',
      onPress: () => open('ResetPin'),
    });
  if (isPhysical && dailyAtmWithdrawalLimit && remainingDailyAtmWithdrawal)
    actions.push({
      id: 'spend-limits',
      icon: 'cash-dollar',
      label: i18n.translate('spendLimits'),
      trackingName: 'CardActionsSpendLimitsButton',
      onPress: () =>
        navigation.navigate('SpendLimitsSheet', {
          dailyAtmWithdrawalLimit,
          remainingDailyAtmWithdrawal,
        }),
    });

  return (
    <Box flexDirection="row" justifyContent="space-between" paddingHorizontal="400">
      <IconButtonWithLabel
        type={isLocked ? 'unlock' : 'lock'}
        label={labels[0]}
        maxLabelScale={maxLabelScale}
        loading={loading}
        trackingName="CardActionsLockButton"
        onPress={toggleLock}
      />
      <IconButtonWithLabel
        type="credit-card"
        label={labels[1]}
        maxLabelScale={maxLabelScale}
        trackingName="CardActionsDetailsButton"
        onPress={() => open('CardDetails')}
      />
      <ActionsPopoverMenu
        label={i18n.translate('more')}
        actions={actions}
        renderActivator={({ toggle, anchorRef }) => (
          <IconButtonWithLabel
            type="menu"
            label={labels[2]}
            maxLabelScale={maxLabelScale}
            anchorRef={anchorRef}
            trackingName="CardActionsMoreButton"
            onPress={toggle}
          />
        )}
      />
    </Box>
  );
}
