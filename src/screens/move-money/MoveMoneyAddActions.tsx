import { Box, type GlyphName, Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { IconButton, IconButtonWithLabel, useMaxLabelScale } from '#components/icons';
import { ScreenHeader, useStageName } from '#components/screen';
import { useBottomInset } from '#components/screen-state';
import { moveMoneyStrings } from './strings';

/** In the order of the buttons. */
const glyphs = {
  cash: 'cash',
  check: 'paper-check',
  transfer: 'arrows-in-horizontal',
  shareAccounts: 'bank',
} as const satisfies Record<string, GlyphName>;
export type AddAction = keyof typeof glyphs;
const addActions = Object.keys(glyphs) as AddAction[];

/** Three buttons share one row; any other number is split into pairs. */
export function getAddActionRows(actions: readonly AddAction[]): AddAction[][] {
  const shown = addActions.filter((id) => actions.includes(id));
  const perRow = shown.length === 3 ? 3 : 2;
  return Array.from({ length: Math.ceil(shown.length / perRow) }, (_, row) =>
    shown.slice(row * perRow, (row + 1) * perRow),
  );
}

interface MoveMoneyAddActionsProps {
  actions: readonly AddAction[];
  onBackPress: () => void;
  onActionPress: (action: AddAction) => void;
}

/** The ways to add money to the business. */
export function MoveMoneyAddActions({
  actions,
  onBackPress,
  onActionPress,
}: MoveMoneyAddActionsProps) {
  const [i18n] = useI18n(moveMoneyStrings);
  const title = i18n.translate('MoveMoneyAddActions.title');
  useStageName(title);
  const rows = getAddActionRows(actions);
  const labelOf = (id: AddAction) => i18n.translate(`MoveMoneyAddActions.${id}`);
  const maxLabelScale = useMaxLabelScale(actions.map(labelOf), rows[0]?.length ?? 1);
  return (
    <Box style={{ paddingBottom: useBottomInset() }}>
      <ScreenHeader
        sheet
        left={
          <IconButton
            type="chevron-left"
            emphasis="secondary"
            accessibilityLabel={i18n.translate('MoveMoneyAddActions.back')}
            trackingName="MoveMoneyAddActionsBackButton"
            onPress={onBackPress}
          />
        }
        middle={
          <Text variant="titleMedium+" accessibilityRole="header">
            {title}
          </Text>
        }
      />
      <Box gap="800" paddingTop="600">
        {rows.map((row) => (
          <Box key={row[0]} testID="MoveMoneyAddActionsRow" flexDirection="row">
            {row.map((id) => (
              <Box key={id} flex={1} alignItems="center">
                <IconButtonWithLabel
                  type={glyphs[id]}
                  label={labelOf(id)}
                  maxLabelScale={maxLabelScale}
                  testID={`MoveMoneyAddActionButton-${id}`}
                  trackingContext={{
                    trackingName: 'MoveMoneyAddActionButton',
                    componentValue: id,
                  }}
                  onPress={() => onActionPress(id)}
                />
              </Box>
            ))}
          </Box>
        ))}
      </Box>
    </Box>
  );
}
