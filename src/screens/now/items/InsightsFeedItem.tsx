import { Box, Text, useTextScaleSettings } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { useNavigation } from '@react-navigation/native';
import { Avatar } from '#components/avatar';
import { Card } from '#components/card';
import { formatShortDate } from '#components/dates';
import type { FeedItemOf } from '../feedItems';
import { insightsStrings } from '../strings';
import type { ReportInteraction } from '../useNowFeedAnalytics';
import { getCategoryIcon, useFormatAmount } from './insights';

type Insights = FeedItemOf<'TransactionInsightFeedItemV1'>;

interface InsightsFeedItemProps {
  data: Insights;
  onInteraction: ReportInteraction;
}

/** The money that came in and went out in the last days. */
export function InsightsFeedItem({ data, onInteraction }: InsightsFeedItemProps) {
  const [i18n] = useI18n(insightsStrings);
  const formatAmount = useFormatAmount();
  const navigation = useNavigation();
  const { netAmount } = data;
  const isPositive = Number(netAmount.amount) >= 0;
  const period = `${formatShortDate(i18n, data.periodStart)} - ${formatShortDate(i18n, data.periodEnd)}`;
  const net = i18n.translate(
    isPositive ? 'InsightsFeedItem.netPositive' : 'InsightsFeedItem.netNegative',
    { amount: formatAmount({ ...netAmount, amount: netAmount.amount.replace('-', '') }) },
  );
  const totals = [
    { label: i18n.translate('InsightsFeedItem.in'), amount: formatAmount(data.creditTotal) },
    { label: i18n.translate('InsightsFeedItem.out'), amount: formatAmount(data.debitTotal) },
  ];

  return (
    <Card
      borderRadius="rounded-md"
      accessibilityLabel={[
        i18n.translate('InsightsFeedItem.accessibilityLabel'),
        period,
        net,
        ...totals.map(({ label, amount }) => `${label} ${amount}`),
      ].join(', ')}
      trackingName="NowFeedInsightsCard"
      onPress={() => {
        onInteraction({ type: 'press', action: 'open_timeline' });
        navigation.navigate('Main', { screen: 'Timeline' });
      }}
    >
      <Box padding="400" gap="400">
        <InsightsHeader periodLabel={period} netLabel={net} />
        <TotalsSummary totals={totals} />
        <CategorySection
          title={i18n.translate('InsightsFeedItem.moneyIn')}
          categories={data.creditCategories}
        />
        <CategorySection
          title={i18n.translate('InsightsFeedItem.moneyOut')}
          categories={data.debitCategories}
        />
      </Box>
    </Card>
  );
}

function InsightsHeader({ periodLabel, netLabel }: { periodLabel: string; netLabel: string }) {
  const { flexDirection, isAccessibleFontScale } = useTextScaleSettings();
  return (
    <Box
      flexDirection={flexDirection()}
      flexWrap={isAccessibleFontScale ? undefined : 'wrap'}
      alignItems="center"
      justifyContent="center"
      gap="200"
    >
      <Text variant="body+">{periodLabel}</Text>
      {!isAccessibleFontScale && <Box width={1} height={16} backgroundColor="border" />}
      <Text variant="body+" color="text-secondary">
        {netLabel}
      </Text>
    </Box>
  );
}

interface Total {
  label: string;
  amount: string;
}

/** Side by side, or below each other where large texts need the whole width. */
const TotalsSummary = ({ totals }: { totals: readonly Total[] }) => (
  <Box flexDirection={useTextScaleSettings().flexDirection()} gap="200">
    {totals.map((total) => (
      <TotalBox key={total.label} {...total} />
    ))}
  </Box>
);

const TotalBox = ({ label, amount }: Total) => (
  <Box
    flex={useTextScaleSettings().isAccessibleFontScale ? undefined : 1}
    alignItems="center"
    paddingVertical="300"
    // A narrow phone needs the room for a total in the millions.
    paddingHorizontal="100"
    borderRadius="rounded-sm"
    backgroundColor="surface-sunken"
  >
    <Text variant="body+" color="text-secondary">
      {label}
    </Text>
    <Text variant="titleLarge+" textAlign="center">
      {amount}
    </Text>
  </Box>
);

interface CategorySectionProps {
  title: string;
  categories: Insights['creditCategories'];
}

function CategorySection({ title, categories }: CategorySectionProps) {
  const formatAmount = useFormatAmount();
  if (categories.length === 0) return null;
  return (
    <Box gap="300">
      <Text variant="body+" color="text-secondary">
        {title}
      </Text>
      {categories.map(({ category, categoryLabel, totalAmount }) => (
        <Box key={category} flexDirection="row" alignItems="center" gap="300">
          <Avatar size="medium" shape="rectangle" icon={getCategoryIcon(category)} />
          {/* An amount that doesn't fit beside its label wraps below it. */}
          <Box flex={1} flexDirection="row" flexWrap="wrap" columnGap="300">
            <Text variant="body">{categoryLabel}</Text>
            <Text variant="body" flexGrow={1} textAlign="right">
              {formatAmount(totalAmount)}
            </Text>
          </Box>
        </Box>
      ))}
    </Box>
  );
}
