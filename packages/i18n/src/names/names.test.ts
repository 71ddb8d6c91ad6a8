import { abbreviateBusinessName, abbreviateName, formatName } from './names';

test.each([
  ['en', 'Ana', 'Silva', 'Ana', 'Ana Silva', 'AS'],
  ['en', ' ', 'Silva', 'Silva', 'Silva', 'S'],
  ['en', 'Mary Ann', 'Lee', 'Mary Ann', 'Mary Ann Lee', 'Mary Ann'],
  ['en', 'Иван', 'Петров', 'Иван', 'Иван Петров', 'Иван'],
  ['ja-JP', '太郎', '山田', '山田様', '山田太郎', '山田'],
  ['zh-TW', '太郎', '山田', '山田', '山田太郎', '山田'],
  ['ko', '민준', '김', '김', '김민준', '민준'],
  ['ko', '민준서연', '김', '김', '김민준서연', '민'],
  ['th', 'สมชาย', 'ใจดี', 'สมชาย', 'สมชาย ใจดี', 'ส'],
  ['en', null, null, undefined, undefined, undefined],
])('in %s %s %s is %s, in full %s, for short %s', (locale, givenName, familyName, ...texts) => {
  const name = { givenName, familyName };
  expect([
    formatName({ name, locale }),
    formatName({ name, locale, options: { full: true } }),
    abbreviateName({ name, locale }),
  ]).toEqual(texts);
});

test.each([
  ['Acme', 'Acm'],
  ['Blue Sky Bakery', 'BSB'],
  ['North East Coast Supplies', 'NS'],
  ['Acme  Corp', 'AC'],
  ['山田商店', '山田商店'],
  ['Acme 商店', 'Acme 商店'],
  ['한국상사 서울', '한국상'],
])('the business %s is %s', (name, badge) => {
  expect(abbreviateBusinessName({ name })).toBe(badge);
});
