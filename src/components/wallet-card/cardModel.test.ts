import {
  CardDeliveryStatus as Delivery,
  CardKind as Kind,
  CardCancellationReason as Reason,
  CardStatus as Status,
} from '#core/schema';
import { badgeState, type CardFacts, glowForState, isGreyed } from './cardModel';

const card = (changes: Partial<CardFacts>): CardFacts => ({
  kind: Kind.Physical,
  status: Status.Active,
  ...changes,
});
const toCome = (status: Delivery | null, expectedArrivalDate?: string) =>
  card({ status: Status.Inactive, deliveryDetails: { status, expectedArrivalDate } });
const stolen = card({ status: Status.Canceled, cancellationReason: Reason.UserReportedFraud });
const refusedDesign = { status: Status.Inactive, cancellationReason: Reason.DesignRejected };

test.each([
  ['active', card({}), null, 'rainbow', false],
  ['active, virtual', card({ kind: Kind.Virtual }), null, undefined, false],
  ['expiring', card({ expiresSoon: true }), 'expiringSoon', undefined, false],
  ['suspended', card({ status: Status.Suspended }), 'locked', 'grey', false],
  ['locked, expiring', card({ status: Status.Locked, expiresSoon: true }), 'locked', 'grey', false],
  ['expired', card({ status: Status.Expired }), 'expired', undefined, true],
  ['stolen', stolen, 'fraudReplacement', undefined, true],
  ['stolen, replaced', { ...stolen, wasReplaced: true }, 'canceled', undefined, true],
  ['design refused', card(refusedDesign), 'canceled', undefined, false],
  ['delivery canceled', toCome(Delivery.Canceled), 'canceled', undefined, true],
  ['ordered', toCome(Delivery.Pending), 'shipped', 'rainbow', false],
  ['under way', toCome(Delivery.Shipped, '2099-01-01'), 'shipped', 'rainbow', false],
  ['under way, no day', toCome(Delivery.Shipped), 'shipped', 'rainbow', false],
  ['overdue', toCome(Delivery.Shipped, '2020-01-01'), 'activate', 'green', false],
  ['delivered', toCome(Delivery.Delivered), 'activate', 'green', false],
  ['sent back', toCome(Delivery.Returned), 'activate', 'green', false],
  [
    'inactive, virtual',
    card({ status: Status.Inactive, kind: Kind.Virtual }),
    'activate',
    undefined,
    false,
  ],
] as const)('a card that is %s', (_name, one, state, glow, greyed) => {
  expect([badgeState(one), glowForState(badgeState(one), one.kind), isGreyed(one, false)]).toEqual([
    state,
    glow,
    greyed,
  ]);
  expect([badgeState(one, true), isGreyed(one, true)]).toEqual(['deactivated', true]);
});
