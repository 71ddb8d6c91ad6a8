import { defineStrings } from '@ledgora/i18n';

/** Texts about the arrival of the money; `resolveMoveMoneyTiming` selects one. */
export const moveMoneyTimingStrings = defineStrings('MoveMoneyTiming_t7c2xw', {
  MoveMoneyTiming: {
    deliveryMethods: {
      ach: {
        arrivalEstimateSameDay: 'Should arrive today',
        arrivalEstimateNextDay: 'Should arrive the next business day',
      },
      wire: {
        arrivalEstimateSameDay: 'Should arrive today',
        arrivalEstimateNextDay: 'Should arrive the next business day',
      },
    },
    transferTimeline: {
      inbound: 'Funds may take up to 6 business days to arrive.',
      outbound: 'Funds may take up to 3 business days to arrive.',
      outboundSameDay: 'Funds should arrive today',
      outboundNextDay: 'Funds should arrive the next business day',
      internal: 'Funds should transfer between Ledgora accounts in a few minutes.',
    },
  },
});
