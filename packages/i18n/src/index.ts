export { defineStrings, type Strings } from './defineStrings';
export type { Dictionary } from './dictionary';
export { I18n, type I18nDetails, type SharedTexts } from './I18n';
export { getPossibleLocales, getTranslationId, I18nManager } from './I18nManager';
export { DEFAULT_FORMAT, ERB_FORMAT, MUSTACHE_FORMAT } from './locale-data/placeholders';
export { memoizedNumberFormatter } from './numbers/formatters';
export { type Replacements, translate } from './translate';
export { I18nContext, useI18n } from './useI18n';
