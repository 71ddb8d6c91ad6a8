import type { BankBusiness, Draw } from '../BankBusiness';
import { creditDraw } from '../sorts';

const drawsOf = ({ credit }: BankBusiness, isMeant: (draw: Draw) => unknown) =>
  credit?.draws.filter((draw) => !draw.failure && isMeant(draw)) ?? [];

/** The money of requested draws arrives on their accounts. */
export function payDraws(business: BankBusiness) {
  const { ledger } = business;
  const draws = drawsOf(business, ({ funded }) => !funded);
  for (const draw of draws) {
    draw.funded = new Date();
    const accountId = draw.destinationId ?? ledger.openAccounts.find(({ primary }) => primary)?.id;
    if (accountId)
      ledger.record({ ...creditDraw, accountId, cents: draw.cents, title: 'Fundara Line' });
  }
  return draws.length;
}

export function refuseDraws(business: BankBusiness) {
  const draws = drawsOf(business, ({ funded }) => !funded);
  for (const draw of draws) draw.failure = 'REJECTED_BY_PARTNER';
  return draws.length;
}

/** A share of each day's sales has paid them back. */
export function repayDraws(business: BankBusiness) {
  const draws = drawsOf(business, ({ funded, repaid }) => funded && !repaid);
  for (const draw of draws) {
    draw.repaid = new Date();
    draw.repaidCents = draw.cents;
  }
  return draws.length;
}
