import { Box, Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { Button } from '#components/button';
import { ListProvider } from '#components/list';
import { DrawItem, formatDrawDate } from './DrawPieces';
import { getTrancheDisplayState, isRequestedDrawTranche } from './draws';
import type { LineOfCreditTranche } from './lineOfCreditAccount';
import { drawRowStrings, drawsListStrings } from './strings';

interface DrawsListProps {
  draws: readonly LineOfCreditTranche[];
  onDrawPress(draw: LineOfCreditTranche): void;
  /** The button shows a spinner until this resolves. */
  onViewPastDrawsPress(): Promise<void>;
  hasMoreDraws?: boolean;
  onLoadMoreDraws?(): void;
}

/** Lists the draws that are pending or not fully repaid. */
export function DrawsList({
  draws,
  onDrawPress,
  onViewPastDrawsPress,
  hasMoreDraws = false,
  onLoadMoreDraws,
}: DrawsListProps) {
  const [i18n] = useI18n(drawsListStrings);
  const { spacing } = useValtrioTheme();
  return (
    <Box gap="400">
      <Text variant="titleLarge+" accessibilityRole="header">
        {i18n.translate('DrawsList.title')}
      </Text>
      {draws.length === 0 ? (
        <EmptyBox text={i18n.translate('DrawsList.emptyState')} />
      ) : (
        <Box style={{ marginHorizontal: -spacing['400'] }}>
          <ListProvider>
            {draws.map((draw) => (
              <DrawRow key={draw.id} draw={draw} onPress={() => onDrawPress(draw)} />
            ))}
          </ListProvider>
        </Box>
      )}
      {hasMoreDraws && onLoadMoreDraws && (
        <Button
          emphasis="low"
          type="pill"
          trackingName="LineOfCreditLoadMoreDrawsButton"
          onPress={onLoadMoreDraws}
        >
          {i18n.translate('DrawsList.showMore')}
        </Button>
      )}
      <Button
        emphasis="low"
        type="pill"
        trackingName="LineOfCreditViewPastDrawsButton"
        onPress={onViewPastDrawsPress}
      >
        {i18n.translate('DrawsList.viewPastDraws')}
      </Button>
    </Box>
  );
}

/** Shown in place of an empty list of draws. */
export const EmptyBox = ({ text }: { text: string }) => (
  <Box padding="400" borderRadius="rounded-md" backgroundColor="bg-fill-secondary">
    <Text variant="body" color="text-secondary">
      {text}
    </Text>
  </Box>
);

const stateKeys = {
  pending: 'pending',
  denied: 'failed',
  failed: 'failed',
  repaid: 'repaid',
} as const;

function DrawRow({ draw, onPress }: { draw: LineOfCreditTranche; onPress(): void }) {
  const [i18n] = useI18n(drawRowStrings);
  const state = getTrancheDisplayState(draw);
  const date = formatDrawDate(i18n, draw.startDate);
  const rate = draw.rateLabel;
  return (
    <DrawItem
      draw={draw}
      state={state}
      summary={rate ? i18n.translate('DrawRow.subtitle', { date, rate }) : date}
      amount={isRequestedDrawTranche(draw) ? draw.drawAmount : draw.outstandingBalance}
      stateText={
        state in stateKeys
          ? i18n.translate(`DrawRow.${stateKeys[state as keyof typeof stateKeys]}`)
          : undefined
      }
      trackingName="LineOfCreditDrawRow"
      onPress={onPress}
    />
  );
}
