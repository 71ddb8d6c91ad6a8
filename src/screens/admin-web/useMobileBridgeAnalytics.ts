import type { MobileBridgeEvent } from '@ledgora/mobile-bridge';
import { Observability } from '@ledgora/observability';

function reportEvent({
  type,
  distribution = 1,
  payload: { metadata, ...payload } = {},
}: MobileBridgeEvent) {
  const present = Object.entries({ ...payload, ...metadata }).filter(([, value]) => value != null);
  Observability.meter.recordHistogram({
    name: 'vendrix_mobile_bridge_library',
    value: distribution,
    attributes: {
      ...Object.fromEntries(present.map(([name, value]) => [name, String(value)])),
      event_type: type,
    },
  });
}

/** Reports events of the web views as metrics. */
export const useMobileBridgeAnalytics = () => reportEvent;
