import { type AppTheme, type SpacingKey, useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import type { ReactNode } from 'react';
import { Box } from '../box';
import { BaseButton } from '../button';
import { useIsInsideSection } from '../home-card/SectionContext';
import { IconButton } from '../icon-button';
import { Icon } from '../icons';
import { SafeAreaBox, sideEdges } from '../layout/safeArea';
import { BaseHtmlText, Text } from '../text';
import { type BannerType, getBannerIcon, useBannerStyle } from './bannerStyle';
import { bannerStrings } from './strings';

export interface BannerAction {
  label: string;
  onPress: () => void;
}

export interface BannerProps {
  type: BannerType;
  title?: string;
  /** A text may carry a few marks and links, as HTML; anything else is shown as it is. */
  body?: ReactNode;
  onLinkPress?: (href: string) => void;
  /** Without it the banner stays. */
  onDismiss?: () => void;
  action?: BannerAction;
  secondaryAction?: BannerAction;
  /** Above and below it in a section. */
  marginVertical?: SpacingKey<AppTheme>;
  /** Below it elsewhere. */
  paddingBottom?: SpacingKey<AppTheme>;
}

/** A notice in a page, with what can be done about it. */
export function Banner({
  type,
  title,
  body,
  onLinkPress,
  onDismiss,
  action,
  secondaryAction,
  marginVertical = '400',
  paddingBottom = '200',
}: BannerProps) {
  const [i18n] = useI18n(bannerStrings);
  const { colors, spacing } = useValtrioTheme();
  const inSection = useIsInsideSection();
  const look = useBannerStyle(type, inSection, marginVertical, paddingBottom);
  const radius = look.containerBoxBorderRadius;
  const actions = [action, secondaryAction].filter((one) => one !== undefined);

  return (
    <Box borderRadius={radius}>
      <Box
        overflow="hidden"
        marginHorizontal={look.containerBoxMarginHorizontal}
        marginVertical={look.containerBoxMarginVertical}
        paddingBottom={look.containerBoxPaddingBottom}
        backgroundColor={look.containerBoxBackgroundColor}
        borderRadius={radius}
        style={{
          borderTopWidth: look.borderTopWidth,
          borderTopColor: colors[look.borderTopColor],
        }}
      >
        <SafeAreaBox edges={sideEdges} style={{ backgroundColor: colors[look.backgroundColor] }}>
          <Box
            flexDirection="row"
            alignItems="flex-start"
            gap="200"
            style={{ padding: spacing[inSection ? '200' : '300'] }}
          >
            <Box
              flexDirection="row"
              backgroundColor={look.iconBackgroundColor}
              paddingVertical={look.iconPaddingVertical}
              paddingHorizontal={look.iconPaddingHorizontal}
              borderRadius={look.iconBoxRadius}
            >
              <Icon type={getBannerIcon(type)} size="medium" color={look.iconColor} />
            </Box>
            <Box flexGrow={1} flexShrink={1} flexBasis={0} gap="400">
              <Box>
                {title && (
                  <Box paddingVertical={look.iconPaddingVertical}>
                    <Text variant={look.titleVariant} color={look.headerTitleColor}>
                      {title}
                    </Text>
                  </Box>
                )}
                {typeof body === 'string'
                  ? body && (
                      <BaseHtmlText
                        html={body}
                        variant={look.textVariant}
                        color={look.textColor}
                        onLinkPress={(href) => onLinkPress?.(href)}
                        tagStyles={{
                          a: { color: colors[look.textColor], textDecorationLine: 'underline' },
                        }}
                      />
                    )
                  : body}
              </Box>
              {actions.length > 0 && (
                <Box flexDirection="row" flexWrap="wrap" gap="200">
                  {actions.map(({ label, onPress }) => (
                    <Box key={label} flexGrow={1} flexShrink={1}>
                      <BaseButton emphasis="medium" onPress={onPress}>
                        {label}
                      </BaseButton>
                    </Box>
                  ))}
                </Box>
              )}
            </Box>
            {onDismiss && (
              <Box paddingVertical={look.dismissIconPadding}>
                <IconButton
                  type="x"
                  size="medium"
                  color={look.dismissIconColor}
                  accessibilityLabel={i18n.translate('Banner.DismissButton.accessibilityLabel')}
                  onPress={onDismiss}
                />
              </Box>
            )}
          </Box>
        </SafeAreaBox>
      </Box>
    </Box>
  );
}
