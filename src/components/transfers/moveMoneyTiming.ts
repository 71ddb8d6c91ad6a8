import { TransferDeliveryMethodKind } from '#core/schema';
import { isBeforeAchSameDayCutoff, isBeforeWireSameDayCutoff } from './sameDayCutoffs';
import type { MoveMoneyAction, TransferInput } from './transferInput';

export const MOVE_MONEY_SEND_ACH_TODAY_TIMING_KEY =
  'MoveMoneyTiming.deliveryMethods.ach.arrivalEstimateSameDay';
export const MOVE_MONEY_SEND_ACH_TOMORROW_TIMING_KEY =
  'MoveMoneyTiming.deliveryMethods.ach.arrivalEstimateNextDay';
export const MOVE_MONEY_SEND_WIRE_TODAY_TIMING_KEY =
  'MoveMoneyTiming.deliveryMethods.wire.arrivalEstimateSameDay';
export const MOVE_MONEY_SEND_WIRE_TOMORROW_TIMING_KEY =
  'MoveMoneyTiming.deliveryMethods.wire.arrivalEstimateNextDay';
export const MOVE_MONEY_SEND_FALLBACK_TIMING_KEY = 'MoveMoneyTiming.transferTimeline.outbound';
export const MOVE_MONEY_TRANSFER_INTRA_TIMING_KEY = 'MoveMoneyTiming.transferTimeline.internal';
export const MOVE_MONEY_TRANSFER_OUTBOUND_TIMING_KEY = 'MoveMoneyTiming.transferTimeline.outbound';
export const MOVE_MONEY_TRANSFER_OUTBOUND_SAME_DAY_TIMING_KEY =
  'MoveMoneyTiming.transferTimeline.outboundSameDay';
export const MOVE_MONEY_TRANSFER_OUTBOUND_NEXT_DAY_TIMING_KEY =
  'MoveMoneyTiming.transferTimeline.outboundNextDay';
export const MOVE_MONEY_ADD_INBOUND_TIMING_KEY = 'MoveMoneyTiming.transferTimeline.inbound';

interface Movement {
  action: MoveMoneyAction;
  transferInput?: TransferInput;
  /** The method by which a recipient is paid. */
  sendDeliveryMethodKind?: TransferDeliveryMethodKind;
  now?: Date;
  achSameDayOutboundEnabled?: boolean;
}

/** The keys of the texts about the arrival of the money: before it is sent, and afterwards. */
export function resolveMoveMoneyTiming(movement: Movement) {
  const key = timingKeys[movement.action](movement);
  return { reviewTimingKey: key, successSubtitleKey: key };
}
const timingKeys = {
  send({ sendDeliveryMethodKind: kind, now }: Movement) {
    if (kind === TransferDeliveryMethodKind.UsAch)
      return isBeforeAchSameDayCutoff(now)
        ? MOVE_MONEY_SEND_ACH_TODAY_TIMING_KEY
        : MOVE_MONEY_SEND_ACH_TOMORROW_TIMING_KEY;
    if (kind === TransferDeliveryMethodKind.UsDomesticWire)
      return isBeforeWireSameDayCutoff(now)
        ? MOVE_MONEY_SEND_WIRE_TODAY_TIMING_KEY
        : MOVE_MONEY_SEND_WIRE_TOMORROW_TIMING_KEY;
    return MOVE_MONEY_SEND_FALLBACK_TIMING_KEY;
  },
  transfer({ transferInput, achSameDayOutboundEnabled, now }: Movement) {
    if (transferInput?.type === 'intraLedgoraTransfer') return MOVE_MONEY_TRANSFER_INTRA_TIMING_KEY;
    if (transferInput?.type !== 'outboundTransfer' || !achSameDayOutboundEnabled)
      return MOVE_MONEY_TRANSFER_OUTBOUND_TIMING_KEY;
    return isBeforeAchSameDayCutoff(now)
      ? MOVE_MONEY_TRANSFER_OUTBOUND_SAME_DAY_TIMING_KEY
      : MOVE_MONEY_TRANSFER_OUTBOUND_NEXT_DAY_TIMING_KEY;
  },
  add: () => MOVE_MONEY_ADD_INBOUND_TIMING_KEY,
};
