import type { GetMoveMoneyFormQuery } from '#api';
import { TransferType as Limited, Period } from '#core/schema';
import type { TransferType } from './transferInput';

export type TransferLimit = NonNullable<
  NonNullable<GetMoveMoneyFormQuery['business']>['transferLimits']
>[number];
type Limits = readonly TransferLimit[];

/** The limits that apply to a transfer; none between own accounts. */
export function getLimitTransferType(type: TransferType | undefined): Limited | undefined {
  if (type === 'outboundTransfer') return Limited.Outgoing;
  return type === 'inboundTransfer' ? Limited.Incoming : undefined;
}

const numberOf = (money: { amount: string } | null) =>
  money ? Number.parseFloat(money.amount) : Number.NaN;

/** The smallest total that any period allows, whether used up or not. */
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

/**
 * Limits with an unknown period have no text in the app. The bank refuses a transfer above them
 * with its own message.
 */
const canBeTold = ({ period }: TransferLimit) => Object.values(Period).includes(period);

/** The exceeded limit with the least left. */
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

/** A limit on the number of transfers that is used up for now. */
export const getExhaustedCountTransferLimit = (limits: Limits, type: Limited) =>
  limits
    .filter(canBeTold)
    .find(
      ({ transferType, count, remainingCount }) =>
        transferType === type && count !== null && remainingCount !== null && remainingCount <= 0,
    );
