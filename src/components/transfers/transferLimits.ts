import type { GetMoveMoneyFormQuery } from '#api';
import { TransferType as Limited, Period } from '#core/schema';
import type { TransferType } from './transferInput';

export type TransferLimit = NonNullable<
  NonNullable<GetMoveMoneyFormQuery['business']>['transferLimits']
>[number];
type Limits = readonly TransferLimit[];

/** The limits that a transfer counts against; between own accounts there are none. */
export function getLimitTransferType(type: TransferType | undefined): Limited | undefined {
  if (type === 'outboundTransfer') return Limited.Outgoing;
  return type === 'inboundTransfer' ? Limited.Incoming : undefined;
}

const numberOf = (money: { amount: string } | null) =>
  money ? Number.parseFloat(money.amount) : Number.NaN;

/** The smallest sum that a period allows at all, used or not. */
export function getMostRestrictiveTransferLimitAmount(
  limits: Limits,
  type: Limited,
): number | undefined {
  const amounts = limits
    .filter(({ transferType }) => transferType === type)
    .map(({ amount }) => numberOf(amount))
    .filter(Number.isFinite);
  return amounts.length > 0 ? Math.min(...amounts) : undefined;
}

/** What breaks a limit of a period that the app has no word for is refused by the bank, in its own words. */
const canBeTold = ({ period }: TransferLimit) => Object.values(Period).includes(period);

/** Of the limits that leave less than the amount, the one that leaves least. */
export function getExceededTransferLimit(
  limits: Limits,
  type: Limited,
  amount: number,
): TransferLimit | undefined {
  const left = (limit: TransferLimit) => numberOf(limit.remainingAmount);
  return limits
    .filter((limit) => limit.transferType === type && canBeTold(limit) && left(limit) < amount)
    .sort((a, b) => left(a) - left(b))[0];
}

/** A limit on how often money moves, when it leaves no transfer for now. */
export const getExhaustedCountTransferLimit = (limits: Limits, type: Limited) =>
  limits
    .filter(canBeTold)
    .find(
      ({ transferType, count, remainingCount }) =>
        transferType === type && count !== null && remainingCount !== null && remainingCount <= 0,
    );
