import { deviceSimulator } from '@ledgora/platform';
import { derivePhysicalCardState, type PhysicalCard } from './physicalCard';

const address = { address1: '100 Main St', address2: null, city: 'New York', province: 'NY' };
const shippingAddress = '100 Main St, New York, NY';
const card: PhysicalCard = {
  id: '1',
  status: 'inactive',
  last4: '1234',
  cardHolderName: 'Amara Okafor',
  expiresSoon: false,
  cancellationReason: null,
  deliveryDetails: null,
};
type Delivery = NonNullable<PhysicalCard['deliveryDetails']>;
const sent = (
  status: Delivery['status'],
  expectedArrivalDate: string | null = null,
): Partial<PhysicalCard> => ({
  deliveryDetails: { status, expectedArrivalDate, deliveryAddress: address },
});

beforeEach(() => {
  deviceSimulator.timeZone.set('America/New_York');
  deviceSimulator.clock.set('2026-04-20T12:00:00Z');
});
afterEach(() => deviceSimulator.reset());

test.each<[string, Partial<PhysicalCard> | null, object]>([
  ['no card', null, { state: 'none' }],
  ['ordered', sent('pending'), { state: 'ordered', shippingAddress }],
  ['ordered just now', {}, { state: 'ordered' }],
  ['due today', sent('shipped', '2026-04-20'), { state: 'delivered' }],
  [
    'due tomorrow',
    sent('shipped', '2026-04-21'),
    { state: 'shipping', shippingAddress, expectedArrivalDate: '2026-04-21' },
  ],
  [
    'due on no readable day',
    sent('shipped', 'soon'),
    { state: 'shipping', shippingAddress, expectedArrivalDate: 'soon' },
  ],
  ['sent back', sent('returned'), { state: 'none' }],
  ['refused design', { cancellationReason: 'design_rejected' }, { state: 'none' }],
  ['expired on its way', { status: 'expired', ...sent('shipped') }, { state: 'expired' }],
  [
    'active and expiring',
    { status: 'active', expiresSoon: true, ...sent('pending') },
    { state: 'expiring' },
  ],
  [
    'locked and expiring',
    { status: 'locked', expiresSoon: true, ...sent('pending') },
    { state: 'ordered', shippingAddress },
  ],
  [
    'canceled for fraud',
    { status: 'canceled', cancellationReason: 'user_reported_fraud', ...sent('delivered') },
    { state: 'cancelled_user_reported_fraud' },
  ],
  [
    'canceled as lost',
    { status: 'canceled', cancellationReason: 'lost', ...sent('delivered') },
    { state: 'delivered' },
  ],
])('%s', (_name, facts, state) => {
  expect(derivePhysicalCardState(facts && { ...card, ...facts })).toEqual(state);
});
