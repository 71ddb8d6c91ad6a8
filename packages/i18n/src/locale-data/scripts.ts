/** Each member matches one character of its set. */
export const UnicodeCharacterSet = {
  DirectionControl: /[\u200e\u200f\u202a-\u202e]/,
  /** Everything that people and keyboards write for a minus sign. */
  Negative: /[\u002d\u058a\u05be\u1806\u2010-\u2015\u2212\u2796\u2e3a\u2e3b\ufe58\ufe63\uff0d]/,
  Punctuation: /\p{Punctuation}/u,
  Latin: /\p{Script=Latin}/u,
  Han: /\p{Script=Han}/u,
  Hangul: /\p{Script=Hangul}/u,
  Katakana: /\p{Script=Katakana}/u,
  Hiragana: /\p{Script=Hiragana}/u,
  Thai: /\p{Script=Thai}/u,
};

export enum LanguageDirection {
  Rtl,
  Ltr,
}

export const RTL_LANGUAGES =
  'ae ar arc bcc bqi ckb dv fa glk he ku mzn nqo pnb ps sd ug ur yi'.split(' ');
