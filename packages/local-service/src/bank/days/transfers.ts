import type { BankBusiness } from '../BankBusiness';
import { type Entry, link, statusOf } from '../Ledger';
import { returnedBy } from '../sorts';

const isPending = (entry: Entry) => statusOf(entry) === 'PENDING';

/** Books what is still on its way. */
function settle(entries: Entry[]) {
  for (const entry of entries) entry.settles = new Date();
  return entries.length;
}

export const settleTransfers = ({ ledger }: BankBusiness) =>
  settle(ledger.entries.filter((entry) => entry.details?.kind === 'transfer' && isPending(entry)));

export const postPurchases = ({ ledger }: BankBusiness) =>
  settle(ledger.entries.filter((entry) => entry.details?.kind === 'card' && isPending(entry)));

/** The other bank sends back what it got, or takes back what it gave. */
export function returnTransfer({ ledger }: BankBusiness) {
  const sent = ledger.entries.find(
    ({ limit, ended, links }) =>
      (limit === 'outgoing' || limit === 'incoming') &&
      !ended &&
      !links.some(({ relation }) => relation === 'REVERSED_BY'),
  );
  if (!sent) return 0;
  // Money that hasn't arrived was never credited, so there is nothing to take back.
  if (sent.cents > 0 && isPending(sent)) {
    sent.ended = 'FAILED';
    return 1;
  }
  const { accountId, cents, title } = sent;
  if (isPending(sent)) sent.settles = new Date();
  const back = ledger.record({
    ...returnedBy(title),
    direction: cents < 0 ? 'INBOUND' : 'OUTBOUND',
    accountId,
    cents: -cents,
    title,
  });
  link(sent, 'REVERSED_BY', back, 'REVERSES');
  return 1;
}
