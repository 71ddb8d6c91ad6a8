import type { ColorKey, RadiusKey, SpacingKey } from '@ledgora/design-tokens';
import type { GlyphName } from '../icons';

const kinds = {
  highlight: { tone: 'info', icon: 'info' },
  success: { tone: 'success', icon: 'check-circle' },
  warning: { tone: 'warning', icon: 'alert-circle' },
  critical: { tone: 'critical', icon: 'alert-diamond' },
} as const satisfies Record<string, { tone: string; icon: GlyphName }>;

export type BannerType = keyof typeof kinds;

export const getBannerIcon = (type: BannerType): GlyphName | undefined => kinds[type]?.icon;

export interface BannerStyle {
  titleVariant: 'heading-md';
  textVariant: 'body-md';
  headerTitleColor: ColorKey;
  textColor: ColorKey;
  iconColor: ColorKey;
  iconBackgroundColor?: ColorKey;
  iconPaddingVertical: SpacingKey;
  iconPaddingHorizontal: SpacingKey;
  iconBoxRadius: RadiusKey;
  dismissIconColor: ColorKey;
  dismissIconPadding: SpacingKey;
  backgroundColor: ColorKey;
  containerBoxBackgroundColor?: ColorKey;
  containerBoxMarginHorizontal: SpacingKey;
  containerBoxMarginVertical: SpacingKey;
  containerBoxBorderRadius: RadiusKey;
  containerBoxPaddingBottom: SpacingKey;
  borderTopColor: ColorKey;
  borderTopWidth: number;
}

/** A tinted card inside a section; elsewhere a strip below a coloured line. */
export function useBannerStyle(
  type: BannerType,
  inSection: boolean,
  marginVertical: SpacingKey,
  paddingBottom: SpacingKey,
): BannerStyle {
  const { tone } = kinds[type];
  const shared = {
    titleVariant: 'heading-md',
    textVariant: 'body-md',
    iconBoxRadius: 'medium',
    dismissIconPadding: '100',
    borderTopColor: `bg-fill-${tone}`,
  } as const;
  if (inSection)
    return {
      ...shared,
      headerTitleColor: `text-${tone}`,
      textColor: `text-${tone}`,
      iconColor: `text-${tone}`,
      iconPaddingVertical: '050',
      iconPaddingHorizontal: '0',
      dismissIconColor: `text-${tone}`,
      backgroundColor: `bg-surface-${tone}`,
      containerBoxMarginHorizontal: '400',
      containerBoxMarginVertical: marginVertical,
      containerBoxBorderRadius: 'medium',
      containerBoxPaddingBottom: '0',
      borderTopWidth: 0,
    };
  return {
    ...shared,
    headerTitleColor: 'text',
    textColor: 'text',
    iconColor: `text-${tone}-on-bg-fill`,
    iconBackgroundColor: `bg-fill-${tone}`,
    iconPaddingVertical: '100',
    iconPaddingHorizontal: '100',
    dismissIconColor: 'icon-secondary',
    backgroundColor: 'bg-surface',
    containerBoxBackgroundColor: 'bg',
    containerBoxMarginHorizontal: '0',
    containerBoxMarginVertical: '0',
    containerBoxBorderRadius: 'none',
    containerBoxPaddingBottom: paddingBottom,
    borderTopWidth: 2,
  };
}
