import { Box, type GlyphName, Text, useCurrency } from '@ledgora/design-kit';
import { type ColorKey, useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { Card } from '#components/card';
import { formatShortDate } from '#components/dates';
import { Icon } from '#components/icons';
import { PageScreen, PageScroll } from '#components/screen';
import { ToravelAccountStatus } from '#core/schema';
import type { FundaraWalletAccount } from '../fundaraWalletAccount';
import { FundaraContent } from './FundaraContent';
import { fundaraScreenStrings } from './strings';

export interface FundaraScreenProps {
  account: FundaraWalletAccount;
  onBack(): void;
  onOpenLineBalance(): void;
  onOpenFundaraWithdraw(): void;
}

/** Shows the line of credit that was opened from the wallet, or the status of its application. */
export function FundaraScreen({ account, onBack, ...actions }: FundaraScreenProps) {
  const [i18n] = useI18n(fundaraScreenStrings);
  return (
    <PageScreen
      title={account.nickname}
      backLabel={i18n.translate('back')}
      trackingName="FundaraScreenBackButton"
      onBack={onBack}
      footerFade="scrim"
    >
      <FundaraScreenContent account={account} {...actions} />
    </PageScreen>
  );
}

function FundaraScreenContent({
  account,
  onOpenLineBalance,
  onOpenFundaraWithdraw,
}: Omit<FundaraScreenProps, 'onBack'>) {
  return (
    <PageScroll>
      <Box paddingHorizontal="400" paddingTop="400">
        {account.status === ToravelAccountStatus.Pending ? (
          <FundaraPendingContent account={account} />
        ) : (
          <FundaraContent
            account={account}
            onLineBalancePress={onOpenLineBalance}
            onDrawPress={onOpenFundaraWithdraw}
          />
        )}
      </Box>
    </PageScroll>
  );
}

function FundaraPendingContent({
  account: { limit, acceptanceDate },
}: {
  account: FundaraWalletAccount;
}) {
  const [i18n] = useI18n(fundaraScreenStrings);
  const { formatMoney } = useCurrency();
  const submitted = acceptanceDate && formatShortDate(i18n, acceptanceDate);
  return (
    <Box gap="1400" paddingTop="1400">
      <Box alignItems="center" gap="100">
        <Text variant="body" color="text-secondary" textAlign="center">
          {i18n.translate('fundaraPending.applyingForUpTo')}
        </Text>
        <Text variant="numberLarge" numberOfLines={1} maxFontSizeMultiplier={1.2}>
          {formatMoney(limit, 0)}
        </Text>
      </Box>
      <Card variant="fill" borderRadius="rounded-md" padding="400">
        <TimelineStep
          icon="check-circle-filled"
          iconColor="content-secondary"
          title={i18n.translate('fundaraPending.applicationSubmitted')}
          detail={submitted}
        />
        <TimelineStep
          icon="clock-filled"
          iconColor="content-primary"
          title={i18n.translate('fundaraPending.inReview')}
          detail={i18n.translate('fundaraPending.reviewDuration')}
        />
        <TimelineStep
          icon="circle"
          iconColor="content-disabled"
          title={i18n.translate('fundaraPending.accountReady')}
          isLast
        />
      </Card>
    </Box>
  );
}

interface TimelineStepProps {
  icon: GlyphName;
  iconColor: ColorKey;
  title: string;
  detail?: string | null;
  /** The last step has no line to a next one. */
  isLast?: boolean;
}

function TimelineStep({ icon, iconColor, title, detail, isLast = false }: TimelineStepProps) {
  const { spacing } = useValtrioTheme();
  return (
    <Box flexDirection="row" gap="300">
      <Box width={24} alignItems="center" gap="100">
        <Icon type={icon} size="small" color={iconColor} />
        {!isLast && (
          <Box
            width={2}
            flexGrow={1}
            minHeight={spacing['800'] + spacing['100']}
            backgroundColor="border-subtle"
          />
        )}
      </Box>
      <Box flex={1} paddingBottom={isLast ? undefined : '300'}>
        <Text variant="bodySmall+" color={isLast ? 'content-disabled' : 'content-primary'}>
          {title}
        </Text>
        {detail && (
          <Text variant="bodySmall" color="content-secondary">
            {detail}
          </Text>
        )}
      </Box>
    </Box>
  );
}
