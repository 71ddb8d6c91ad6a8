import { CardDeliveryStatus, CardKind, CardStatus } from '#core/schema';
import { type Dispute, getDecisionDeadline, getReplacement } from './disputeFacts';

const now = new Date(2026, 4, 12, 15);
beforeEach(() => jest.useFakeTimers({ now }));
afterEach(() => jest.useRealTimers());

const WEEK_MS = 604_800_000;
const card = (
  kind: CardKind,
  ageInMs: number,
  status: CardStatus = CardStatus.Inactive,
  delivery?: CardDeliveryStatus,
  expectedArrivalDate: string | null = null,
): Dispute['replacementCard'] => ({
  id: '1',
  last4: '4402',
  kind,
  status,
  createdAt: new Date(now.getTime() - ageInMs).toISOString(),
  deliveryDetails: delivery ? { status: delivery, expectedArrivalDate } : null,
});
const { Virtual, Physical } = CardKind;
const { Inactive, Active, Canceled } = CardStatus;
const { Pending, Shipped, Delivered } = CardDeliveryStatus;

test.each([
  ['none', null],
  ['virtual', card(Virtual, WEEK_MS - 1, Canceled)],
  ['none', card(Virtual, WEEK_MS)],
  ['none', card(Virtual, -60_000)],
  ['onItsWay', card(Physical, 1, Inactive, Pending)],
  ['none', card(Physical, 1, Active, Pending)],
  ['none', card(Physical, 1, Canceled, Pending)],
  ['onItsWay', card(Physical, 1, Inactive, Shipped)],
  ['onItsWay', card(Physical, 1, Inactive, Shipped, '2026-05-13')],
  ['none', card(Physical, 1, Inactive, Shipped, '2026-05-12')],
  ['none', card(Physical, 1, Inactive, Delivered)],
  ['none', card(Physical, 1, Inactive)],
])('%s: %j', (expected, replacement) => {
  expect(getReplacement(replacement)).toBe(expected);
});

test.each([
  ['2024-01-15T23:30:00Z', '2024-04-14T23:30:00.000Z'],
  ['2023-12-01T00:00:00Z', '2024-02-29T00:00:00.000Z'],
])('a dispute of %s is decided by %s', (submitted, deadline) => {
  expect(getDecisionDeadline(submitted).toISOString()).toBe(deadline);
});
