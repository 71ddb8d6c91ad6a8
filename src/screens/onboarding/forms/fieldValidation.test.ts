/*
 * Checks the field rules, the date helpers and the error texts against the real configuration
 * instead of made-up rules. The clock is fixed before each test, because the age limits depend on
 * today's date.
 */
import { formatDateOfBirth, isOlderThanAge, parseDateOfBirth } from './dateOfBirth';
import { validateFieldRequirement } from './fieldValidation';
import {
  type FieldId,
  getOnboardingScreenConfig,
  resolveOnboardingConfigContext,
} from './onboardingConfig';
import { onboardingFieldStrings } from './strings';

const { fields } = getOnboardingScreenConfig(resolveOnboardingConfigContext(), 'aboutYou');
/**
 * Gives undefined for a valid value, but also for a field that the screen lacks, so a row that
 * expects undefined needs a field of `aboutYou`.
 */
const problemOf = (id: FieldId, value: string) => {
  const field = fields.find((one) => one.id === id);
  return field && validateFieldRequirement(field, value)?.errorCode;
};

// Months count from 0, so this is 15 May 2026. A birth on 2008-05-15 is then exactly 18 years ago,
// and one on 1906-05-15 exactly 120.
beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 4, 15) }));
afterEach(() => jest.useRealTimers());

test.each<[FieldId, string, string | undefined]>([
  ['firstName', '  ', 'required'],
  ['address2', '', undefined],
  ['dateOfBirth', '', 'required'],
  ['dateOfBirth', '2008-05-15', undefined],
  ['dateOfBirth', '2008-05-16', 'minimumAge'],
  ['dateOfBirth', '1906-05-15', undefined],
  ['dateOfBirth', '1906-05-14', 'maximumAge'],
  ['dateOfBirth', '1990-02-30', 'invalidDate'],
  ['dateOfBirth', '1990-13-01', 'invalidDate'],
  ['phoneNumber', '+1 (207) 555-0142', undefined],
  ['phoneNumber', '207555014', 'invalidPhoneNumber'],
  ['phoneNumber', '22075550142', 'invalidPhoneNumber'],
  ['email', 'olivia@mail.harbor.example', undefined],
  ['email', 'olivia@harbor', 'invalid'],
  ['email', 'olivia@harbor.example ', 'invalid'],
])('the field %s with "%s": %s', (id, value, problem) => {
  expect(problemOf(id, value)).toBe(problem);
});

test('every error has a message', () => {
  const errors = onboardingFieldStrings.fallback.errors as Record<string, Record<string, string>>;
  // Between them these reach each kind of failure: blank, malformed, too young and too old.
  const mistakes = ['', 'x', '2026-01-01', '1850-01-01'];
  for (const businessType of ['soleProprietor', 'registeredBusiness', 'nonprofit'] as const)
    for (const screen of ['aboutYou', 'aboutYourBusiness'] as const)
      for (const field of getOnboardingScreenConfig(
        resolveOnboardingConfigContext({ businessType }),
        screen,
      ).fields)
        for (const mistake of mistakes) {
          // A mistake may well be valid for a field, as "x" is for a first name; only actual
          // failures need a message.
          const failure = validateFieldRequirement(field, mistake);
          if (failure) expect(errors[field.id]).toHaveProperty(failure.errorCode);
        }
});

// Eight digits at most are kept, so the ninth in "199001159" is dropped. A dash appears only once
// a digit follows it.
test.each([
  ['1', '1'],
  ['19900', '1990-0'],
  ['1990/01/15', '1990-01-15'],
  ['199001159', '1990-01-15'],
  ['abc', ''],
])('typing "%s" shows "%s"', (typed, shown) => {
  expect(formatDateOfBirth(typed)).toBe(shown);
});

// Separators are optional and may be mixed, but the month and day need two digits. The year 0099
// is refused because `Date` would read it as 1999.
test.each([
  ['19900115', 15],
  [' 1990/01-15 ', 15],
  ['2000-02-29', 29],
  ['1990-1-15', undefined],
  ['0099-01-15', undefined],
])('the day of the month in "%s" is %s', (text, day) => {
  expect(parseDateOfBirth(text)?.getDate()).toBe(day);
});

test('a person born on 29 February is older than 18 from 1 March', () => {
  // On 28 February the day difference is 28 - 29 = -1; on 1 March it is 100 + 1 - 29 = 72, which
  // is past the birthday.
  const birth = new Date(2008, 1, 29);
  expect(isOlderThanAge(birth, 18, new Date(2026, 1, 28))).toBe(false);
  expect(isOlderThanAge(birth, 18, new Date(2026, 2, 1))).toBe(true);
});
