import { CardCancellationReason, CardKind, CardStatus } from '#core/schema';
import { canOrderPhysicalCard, getVisibleCards } from './visibleCards';

const { Physical, Virtual } = CardKind;
const { Active, Canceled, Expired } = CardStatus;
const card = (id: string, facts = {}) => ({ id, kind: Physical, status: Active, ...facts });
const fraud = { status: Canceled, cancellationReason: CardCancellationReason.UserReportedFraud };
const next = { replacementFor: { id: 'old' } };

test.each([
  ['a cancelled card goes', [card('old', { status: Canceled })], []],
  ['one that was stolen stays until there is another', [card('old', fraud)], ['old']],
  ['and then goes', [card('old', { ...fraud, wasReplaced: true })], []],
  ['an expired card stays', [card('old', { status: Expired })], ['old']],
  [
    'and while its successor has not been used',
    [card('old', { status: Expired }), card('new', next)],
    ['old', 'new'],
  ],
  [
    'and goes with its first use',
    [card('old', { status: Expired }), card('new', { ...next, wasEverActive: true })],
    ['new'],
  ],
  [
    'a successor that is gone itself replaces nothing',
    [
      card('old', { status: Expired }),
      card('new', { ...next, wasEverActive: true, status: Canceled }),
    ],
    ['old'],
  ],
])('%s', (_what, cards, visible) => {
  expect(getVisibleCards(cards).map(({ id }) => id)).toEqual(visible);
});

const account = { id: '1', cardCreationEligibility: { eligible: true } };
test.each([
  ['there is none', {}, true],
  ['there is a virtual one', { visibleCards: [card('a', { kind: Virtual, account })] }, true],
  ['one is there', { visibleCards: [card('a', { account })] }, false],
  [
    'one came with the account before',
    { visibleCards: [card('a', { account: { id: '0', successor: account } })] },
    false,
  ],
  ['one is there, whose account can’t be read', { visibleCards: [card('a')] }, false],
  ['another account has one', { visibleCards: [card('a', { account: { id: '2' } })] }, true],
  ['no card works', { cardsDisabled: true }, false],
  ['the bank gives none', { account: { id: '1', cardCreationEligibility: null } }, false],
])('a physical card can be ordered when %s', (_when, facts, can) => {
  expect(canOrderPhysicalCard({ account, cardHolder: {}, visibleCards: [], ...facts })).toBe(can);
});
