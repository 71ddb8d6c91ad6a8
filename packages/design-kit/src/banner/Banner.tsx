import { type SpacingKey, useTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import type { ReactNode } from 'react';
import { Box } from '../box';
import { useIsInsideSection } from '../home-card/SectionContext';
import { IconButton } from '../icon-button';
import { Icon } from '../icons';
import { BaseHtmlText, Text } from '../text';
import { type BannerType, getBannerIcon, useBannerStyle } from './bannerStyle';
import { type BannerActionProps, BannerActions, BannerContainer, BannerContent } from './parts';
import { bannerStrings } from './strings';

export interface BannerProps {
  type: BannerType;
  title?: string;
  /** A text may carry a few marks and links, as HTML; anything else is shown as it is. */
  body?: ReactNode;
  onLinkPress?: (href: string) => void;
  /** Without it, the banner can't be dismissed. */
  onDismiss?: () => void;
  action?: BannerActionProps;
  secondaryAction?: BannerActionProps;
  /** The space above and below a banner inside a section. */
  marginVertical?: SpacingKey;
  /** The space below a banner outside a section. */
  paddingBottom?: SpacingKey;
}

/** The kit's banner: a notice within a page, with a title, a text and buttons. */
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
  const { colors } = useTheme();
  const look = useBannerStyle(type, useIsInsideSection(), marginVertical, paddingBottom);

  const icon = (
    <Box
      flexDirection="row"
      backgroundColor={look.iconBackgroundColor}
      paddingVertical={look.iconPaddingVertical}
      paddingHorizontal={look.iconPaddingHorizontal}
      borderRadius={look.iconBoxRadius}
    >
      <Icon type={getBannerIcon(type)} size="medium" color={look.iconColor} />
    </Box>
  );
  const dismissButton = onDismiss && (
    <Box paddingVertical={look.dismissIconPadding}>
      <IconButton
        type="x"
        size="medium"
        color={look.dismissIconColor}
        accessibilityLabel={i18n.translate('Banner.DismissButton.accessibilityLabel')}
        onPress={onDismiss}
      />
    </Box>
  );
  const text =
    typeof body === 'string' && body !== '' ? (
      <BaseHtmlText
        html={body}
        variant={look.textVariant}
        color={look.textColor}
        onLinkPress={(href) => onLinkPress?.(href)}
        tagStyles={{ a: { color: colors[look.textColor], textDecorationLine: 'underline' } }}
      />
    ) : (
      body || null
    );

  return (
    <BannerContainer
      marginHorizontal={look.containerBoxMarginHorizontal}
      marginVertical={look.containerBoxMarginVertical}
      paddingBottom={look.containerBoxPaddingBottom}
      backgroundColor={look.containerBoxBackgroundColor}
      borderRadius={look.containerBoxBorderRadius}
      borderTopColor={look.borderTopColor}
      borderTopWidth={look.borderTopWidth}
    >
      <BannerContent
        icon={icon}
        actions={<BannerActions action={action} secondaryAction={secondaryAction} />}
        dismissButton={dismissButton}
        backgroundColor={look.backgroundColor}
        borderRadius={look.containerBoxBorderRadius}
      >
        {title && (
          <Box paddingVertical={look.iconPaddingVertical}>
            <Text variant={look.titleVariant} color={look.headerTitleColor}>
              {title}
            </Text>
          </Box>
        )}
        {text}
      </BannerContent>
    </BannerContainer>
  );
}
