import { Box, type GlyphName, Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { fontScale, useDeviceValue } from '@ledgora/platform';
import { Banner } from '#components/banner';
import { IconButtonWithLabel, useMaxLabelScale } from '#components/icons';
import { ScreenHeader, useStageName } from '#components/screen';
import { useBottomInset } from '#components/screen-state';
import type { IdvRestrictionState } from '#core/business';
import { moveMoneyStrings } from './strings';

const glyphs = {
  send: 'dollar',
  transfer: 'arrows-in-horizontal',
  add: 'plus',
  shareAccounts: 'bank',
} as const satisfies Record<string, GlyphName>;

export interface MoveMoneyActionEntry {
  id: keyof typeof glyphs;
  onPress: () => void;
}

interface MoveMoneyActionsProps {
  actions: readonly MoveMoneyActionEntry[];
  idvRestrictionState: IdvRestrictionState;
}

/**
 * The choice between adding, sending and transferring money. Disabled while the bank verifies who
 * runs the business.
 */
export function MoveMoneyActions({ actions, idvRestrictionState }: MoveMoneyActionsProps) {
  const [i18n] = useI18n(moveMoneyStrings);
  const title = i18n.translate('MoveMoneyActions.title');
  useStageName(title);
  const { spacing, dimensions, textVariants } = useValtrioTheme();
  const scale = useDeviceValue(fontScale);
  const labelOf = ({ id }: MoveMoneyActionEntry) => i18n.translate(`MoveMoneyActions.${id}`);
  const maxLabelScale = useMaxLabelScale(actions.map(labelOf), actions.length);
  const minHeight =
    2 * spacing['400'] +
    dimensions.icon +
    spacing['300'] +
    Math.ceil(textVariants['body+'].lineHeight * scale);

  return (
    <Box style={{ paddingBottom: useBottomInset() }}>
      <ScreenHeader
        sheet
        middle={
          <Text variant="titleMedium+" accessibilityRole="header">
            {title}
          </Text>
        }
      />
      <Box
        flexDirection="row"
        alignItems="center"
        justifyContent="center"
        gap="600"
        paddingTop="400"
        style={{ minHeight }}
      >
        {actions.map((action) => (
          <IconButtonWithLabel
            key={action.id}
            type={glyphs[action.id]}
            label={labelOf(action)}
            maxLabelScale={maxLabelScale}
            emphasis={idvRestrictionState ? 'disabled' : 'default'}
            trackingContext={{ trackingName: 'MoveMoneyActionButton', componentValue: action.id }}
            onPress={action.onPress}
          />
        ))}
      </Box>
      {idvRestrictionState && (
        <Box paddingHorizontal="400" paddingTop="400">
          <Banner>
            {i18n.translate(`MoveMoneyActions.idvRestriction.${idvRestrictionState}`)}
          </Banner>
        </Box>
      )}
    </Box>
  );
}
