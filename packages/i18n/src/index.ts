export * from './dates';
export { defineStrings, type Strings } from './defineStrings';
export type { Dictionary } from './dictionary';
export { memoizedNumberFormatter } from './formatters';
export { I18n, type I18nDetails, type SharedTexts } from './I18n';
export { getPossibleLocales, getTranslationId, I18nManager } from './I18nManager';
export {
  CurrencyCode,
  currencyDecimalPlaces,
  DEFAULT_DECIMAL_PLACES,
} from './locale-data/currencies';
export { DateStyle } from './locale-data/dateStyle';
export { DEFAULT_FORMAT, ERB_FORMAT, MUSTACHE_FORMAT } from './locale-data/placeholders';
export { LanguageDirection } from './locale-data/scripts';
export { Weekday } from './locale-data/week';
export {
  abbreviateBusinessName,
  abbreviateName,
  formatName,
  hasFamilyNameGivenNameOrdering,
} from './names/names';
export type { Money } from './numbers/currency';
export { useCurrency } from './numbers/useCurrency';
export { useNormalizeNumber } from './numbers/useNormalizeNumber';
export { type Replacements, translate } from './translate';
export { I18nContext, useI18n } from './useI18n';
export { withI18n } from './withI18n';
