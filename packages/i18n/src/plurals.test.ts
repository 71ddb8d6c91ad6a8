import { pluralCategory } from './plurals';

test.each('en cs da de es fi fr it ja ko nb nl pl pt-BR pt-PT sv th tr zh-CN zh-TW'.split(' '))(
  'counting in %s',
  (locale) => {
    const rules = new Intl.PluralRules(locale);
    for (const n of [
      ...Array(131).keys(),
      0.5,
      1.5,
      2.5,
      4.1,
      1_000_000,
      3_000_000,
      1_000_001,
      -1,
      -3,
    ])
      expect([n, pluralCategory(locale, n)]).toEqual([n, rules.select(n)]);
  },
);
