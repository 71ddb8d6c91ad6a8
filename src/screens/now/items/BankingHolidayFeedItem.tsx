import { useI18n } from '@ledgora/i18n';
import { Card } from '#components/card';
import { formatDay } from '#components/dates';
import { bankingHolidayStrings } from '../strings';
import { FeedItemContent } from './FeedItemContent';

/** Announces a bank holiday, on which no money moves. */
export function BankingHolidayFeedItem({ date, body }: { date: string; body: string }) {
  const [i18n] = useI18n(bankingHolidayStrings);
  const formattedDate = formatDay(i18n, date, {
    weekday: 'long',
    month: 'long',
    day: 'numeric',
    timeZone: 'UTC',
  });
  return (
    <Card>
      <FeedItemContent
        icon="calendar"
        title={i18n.translate('BankingHolidayFeedItem.title', { formattedDate })}
        body={body}
      />
    </Card>
  );
}
