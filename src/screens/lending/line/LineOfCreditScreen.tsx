import { Box, Text, useTextScaleSettings } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { type I18n, useI18n } from '@ledgora/i18n';
import type { NavigationProp } from '@react-navigation/native';
import { type ReactNode, useState } from 'react';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '#components/button';
import { Card } from '#components/card';
import { Spinner } from '#components/icons';
import { PageScreen, useScreenFooterHeight, useScreenHeaderHeight } from '#components/screen';
import { useTabBarDimensions } from '#components/screen-state';
import { useShowToast } from '#components/toasts';
import { type RouteParams, useOwnScreen } from '#core/navigation';
import { IS_INTERNAL_BUILD } from '#core/settings';
import { useFundaraLineWithdrawFlow } from '../draw-request/useFundaraLineWithdrawFlow';
import { MoneyText } from './DrawPieces';
import { DrawsList } from './DrawsList';
import { buildCashTrancheDetails, isPastDrawTranche } from './draws';
import { FundaraHeader } from './FundaraHeader';
import { LineOfCreditDebugControl, RecentTransactions, type Scenario } from './InternalBlocks';
import type { LineOfCreditAccount, Money } from './lineOfCreditAccount';
import { lineOfCreditStrings } from './strings';
import { useLineOfCreditAccount } from './useLineOfCreditAccount';
import { useLoadDraws } from './useLoadDraws';

/** A missing amount counts as zero; an invalid one doesn't. */
const isZeroAmount = ({ amount }: Money) => Number(amount) === 0;

const isEmptyLineOfCreditAccount = ({
  tranches,
  outstandingBalance,
  pendingBalance,
}: LineOfCreditAccount) =>
  tranches.nodes.length === 0 && isZeroAmount(outstandingBalance) && isZeroAmount(pendingBalance);

export interface LineOfCreditScreenProps {
  /** The navigation that opens pages above the tabs. */
  navigation: NavigationProp<RouteParams>;
  onBack?: () => void;
}

/** Shows what the business owes on its line of credit, and its draws. */
export function LineOfCreditScreen({ navigation, onBack }: LineOfCreditScreenProps) {
  const [i18n] = useI18n(lineOfCreditStrings);
  const [scenario, setScenario] = useState<Scenario>('live');
  const line = useLineOfCreditAccount({
    debugScenario: scenario === 'live' ? undefined : scenario,
  });
  const { account, loading, error } = line;
  const isEmpty = !!account && isEmptyLineOfCreditAccount(account);
  const showPastDraws = useShowPastDraws(navigation);
  return (
    <PageScreen
      title={i18n.translate(`LineOfCreditScreen.${isEmpty ? 'lineBalanceTitle' : 'title'}`)}
      backLabel={i18n.translate('LineOfCreditScreen.back')}
      trackingName="LineOfCreditBackButton"
      onBack={onBack ?? navigation.goBack}
      footerFade="none"
      footer={account && !isEmpty && <LineOfCreditFooter account={account} i18n={i18n} />}
    >
      {account ? (
        <Content>
          <FundaraHeader
            account={account}
            i18n={i18n}
            onRatePress={() => navigation.navigate('FundaraRatesSheet', { rates: account.rates })}
            // The repayment rate can't be changed yet.
            onRepaymentPress={() => {}}
          />
          {isEmpty ? (
            <LineOfCreditEmptyState
              i18n={i18n}
              onDrawPress={() => navigation.navigate('FundaraWithdraw')}
            />
          ) : (
            <>
              <DrawsList
                draws={account.tranches.nodes.filter((draw) => !isPastDrawTranche(draw))}
                hasMoreDraws={line.hasNextPage}
                onLoadMoreDraws={line.loadMoreDraws}
                onDrawPress={(draw) =>
                  navigation.navigate('ToravelLendingDrawDetails', {
                    tranche: buildCashTrancheDetails(account, draw),
                  })
                }
                onViewPastDrawsPress={() => showPastDraws(account, line.hasNextPage)}
              />
              {IS_INTERNAL_BUILD && <RecentTransactions />}
              {scenario !== 'live' && (
                <Box
                  alignSelf="center"
                  padding="200"
                  borderRadius="rounded-sm"
                  backgroundColor="bg-fill-info-secondary"
                >
                  <Text variant="bodySmall" textAlign="center">
                    {i18n.translate('LineOfCreditScreen.prototypeNotice')}
                  </Text>
                </Box>
              )}
            </>
          )}
          {IS_INTERNAL_BUILD && (
            <LineOfCreditDebugControl i18n={i18n} scenario={scenario} onSelect={setScenario} />
          )}
        </Content>
      ) : loading ? (
        <Box flex={1} alignItems="center" justifyContent="center">
          <Spinner />
        </Box>
      ) : (
        <Notice i18n={i18n} kind={error ? 'error' : 'unavailable'} />
      )}
    </PageScreen>
  );
}

/** Opens the past draws. Some may be on pages that haven't been loaded yet. */
function useShowPastDraws(root: LineOfCreditScreenProps['navigation']) {
  const [i18n] = useI18n(lineOfCreditStrings);
  const { showErrorToast } = useShowToast();
  const { isOnTop } = useOwnScreen();
  const loadDraws = useLoadDraws();
  return async ({ tranches, lendingPartners }: LineOfCreditAccount, hasMore: boolean) => {
    try {
      const draws = hasMore ? await loadDraws() : tranches.nodes;
      if (!isOnTop()) return;
      root.navigate('LineOfCreditPastDraws', {
        draws: draws.filter(isPastDrawTranche),
        lendingPartners,
      });
    } catch {
      if (isOnTop()) showErrorToast(i18n.translate('LineOfCreditScreen.errorBody'));
    }
  };
}

function Content({ children }: { children: ReactNode }) {
  const { spacing } = useValtrioTheme();
  const { reservedHeight } = useTabBarDimensions();
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{
        gap: spacing['500'],
        paddingHorizontal: spacing['400'],
        paddingTop: useScreenHeaderHeight() + 32,
        paddingBottom: (useScreenFooterHeight() || reservedHeight) + 32,
      }}
    >
      {children}
    </ScrollView>
  );
}

const Notice = ({ i18n, kind }: { i18n: I18n; kind: 'error' | 'unavailable' }) => (
  <Box flex={1} justifyContent="center" padding="400">
    <Card padding="400">
      <Box gap="100">
        <Text variant="titleMedium+" accessibilityRole="header">
          {i18n.translate(`LineOfCreditScreen.${kind}Title`)}
        </Text>
        <Text variant="body" color="text-secondary">
          {i18n.translate(`LineOfCreditScreen.${kind}Body`)}
        </Text>
      </Box>
    </Card>
  </Box>
);

function LineOfCreditEmptyState({ i18n, onDrawPress }: { i18n: I18n; onDrawPress(): void }) {
  const { spacing } = useValtrioTheme();
  const { showDrawEntry, canStartDraw } = useFundaraLineWithdrawFlow();
  return (
    <Box
      alignItems="center"
      gap="400"
      paddingBottom="1400"
      style={{ paddingTop: 2 * spacing['1400'] }}
    >
      <Text variant="body" color="text-secondary" textAlign="center">
        {i18n.translate('LineOfCreditScreen.emptyDrawsBody')}
      </Text>
      <Button
        emphasis="high"
        fullWidth={false}
        trackingName="LineOfCreditDrawButton"
        disabled={!showDrawEntry || !canStartDraw}
        onPress={onDrawPress}
      >
        {i18n.translate('LineOfCreditScreen.draw')}
      </Button>
    </Box>
  );
}

/** Floats above the tab bar. */
function LineOfCreditFooter({ account, i18n }: { account: LineOfCreditAccount; i18n: I18n }) {
  const { effectStyles, spacing } = useValtrioTheme();
  const { reservedHeight } = useTabBarDimensions();
  const { bottom } = useSafeAreaInsets();
  const { isAccessibleFontScale } = useTextScaleSettings();
  return (
    <Box
      paddingHorizontal="400"
      style={{ paddingBottom: reservedHeight - bottom + spacing['200'] }}
    >
      <Box
        flexDirection={isAccessibleFontScale ? 'column' : 'row'}
        // With a large amount the button wraps onto a line of its own.
        flexWrap="wrap"
        alignItems={isAccessibleFontScale ? 'flex-start' : 'center'}
        gap={isAccessibleFontScale ? '200' : '400'}
        padding="400"
        borderRadius="rounded-lg"
        // Opaque, because the draws scroll behind it.
        backgroundColor="surface-elevated-strong"
        style={effectStyles['shadow-default']}
      >
        <Box flexGrow={1}>
          <Text variant="bodySmall" color="text-secondary">
            {i18n.translate('LineOfCreditScreen.footerBalance')}
          </Text>
          <MoneyText money={account.outstandingBalance} variant="titleLarge+" />
        </Box>
        <Button
          emphasis="high"
          fullWidth={false}
          trackingName="LineOfCreditPayEarlyButton"
          // The bank doesn't accept early payments yet.
          onPress={() => {}}
        >
          {i18n.translate('LineOfCreditScreen.payEarly')}
        </Button>
      </Box>
    </Box>
  );
}
