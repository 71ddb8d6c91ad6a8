import { byCode } from './byCode';

export enum Weekday {
  Sunday = 'sunday',
  Monday = 'monday',
  Tuesday = 'tuesday',
  Wednesday = 'wednesday',
  Thursday = 'thursday',
  Friday = 'friday',
  Saturday = 'saturday',
}

export const DEFAULT_WEEK_START_DAY = Weekday.Sunday;

/** The first day of the week by region; `DEFAULT_WEEK_START_DAY` if the region is absent. */
export const WEEK_START_DAYS = byCode([
  [Weekday.Saturday, 'AE AF BH DZ EG IQ IR JO KW LY OM QA SA SY YE'],
  [
    Weekday.Sunday,
    `
      AR BO BR BZ CA CL CO CR DO EC GT HK HN IL JM JP KE KR MO MX NI PA PE PH SG SV TW US VE
      ZA ZW`,
  ],
  [
    Weekday.Monday,
    `
      AD AL AM AU AZ BE BG BN BY CH CN CZ DE DK EE ES FI FR GB GE GF GR HR HU ID IE IN IS IT
      KG KZ LB LT LU LV MA MC MK MN MY NL NO NZ PK PL PT PY RO RS RU SE SK TH TN TR UA UY UZ
      VN XK`,
  ],
]);
