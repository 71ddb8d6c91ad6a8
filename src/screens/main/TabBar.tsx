import { Box, getIconType } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { useNavigation } from '@react-navigation/native';
import { BUTTON_SIZE, Icon, IconButton } from '#components/icons';
import { useTabBarDimensions } from '#components/screen-state';
import { TrackedPressable } from '#components/tracked-pressable';
import { useRootBusinessPublicUuid } from '#core/business';
import { useIsKivaroEnabled } from '#core/flags';
import { useRegisteredRoutes } from '#core/navigation';
import { mainStrings } from './strings';
import type { TabRoute } from './TabbedNavigator';

interface TabBarProps {
  tabs: readonly TabRoute[];
  active?: string;
  onSelect: (name: string) => void;
}

/** Floats above the content: the tabs, and beside them the actions that every tab has. */
export function TabBar({ tabs, active, onSelect }: TabBarProps) {
  const [i18n] = useI18n(mainStrings);
  const { effectStyles } = useValtrioTheme();
  const { height, paddingBottom } = useTabBarDimensions();
  const navigation = useNavigation();
  const routes = useRegisteredRoutes();
  const has = (name: string) => routes.some((route) => route.name === name);
  const isAssistantOn = useIsKivaroEnabled();
  const hasBusiness = !!useRootBusinessPublicUuid();
  const hasAssistant = isAssistantOn && hasBusiness && has('Kivaro');

  return (
    <Box
      position="absolute"
      bottom={0}
      left={0}
      right={0}
      zIndex={1}
      flexDirection="row"
      justifyContent="center"
      gap="200"
      paddingHorizontal="400"
      style={{ paddingBottom, pointerEvents: 'box-none' }}
    >
      <Box
        role="tablist"
        flexShrink={1}
        flexDirection="row"
        alignItems="center"
        height={height}
        paddingHorizontal="150"
        gap="100"
        borderRadius="full"
        backgroundColor="surface-elevated-strong"
        style={effectStyles['shadow-default']}
      >
        {tabs.map(({ name, tabConfig }) => {
          const selected = name === active;
          const icon = getIconType(selected ? tabConfig.activeIcon : tabConfig.icon);
          return (
            <TrackedPressable
              key={name}
              accessibilityRole="tab"
              accessibilityLabel={i18n.translate(tabConfig.accessibilityLabelKey as never)}
              accessibilityState={{ selected }}
              trackingName={`TabBar${name}Button`}
              onPress={() => onSelect(name)}
              // Narrow phones have less room beside both buttons.
              style={{ width: 72, flexShrink: 1 }}
            >
              {({ pressed }) => (
                <Box
                  height={BUTTON_SIZE.medium}
                  alignItems="center"
                  justifyContent="center"
                  borderRadius="full"
                  backgroundColor={selected || pressed ? 'surface-sunken' : undefined}
                >
                  {icon && (
                    <Icon
                      type={icon}
                      color={selected ? 'icon' : 'icon-secondary'}
                      fontScaling={false}
                    />
                  )}
                </Box>
              )}
            </TrackedPressable>
          );
        })}
      </Box>
      {hasAssistant && (
        <IconButton
          type="sparkles"
          size="large"
          emphasis="secondary"
          accessibilityLabel={i18n.translate('TabBar.kivaro')}
          trackingName="TabBarKivaroButton"
          onPress={() => navigation.navigate('Kivaro')}
        />
      )}
      {has('MoveMoneySheet') && (
        <IconButton
          type="plus"
          size="large"
          emphasis="primary"
          accessibilityLabel={i18n.translate('TabBar.moveMoney')}
          trackingName="TabBarMoveMoneyButton"
          onPress={() => navigation.navigate('MoveMoneySheet')}
        />
      )}
    </Box>
  );
}
