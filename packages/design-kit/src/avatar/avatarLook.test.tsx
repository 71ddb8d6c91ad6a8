import { getStyleClassFromName } from './avatarLook';

test.each([
  ['A', 'three'],
  ['abc', 'six'],
  ['Ann Lee', 'four'],
  ['', 'one'],
  [undefined, 'one'],
])('the colour of %j is %s, as on every other device', (name, styleClass) => {
  expect(getStyleClassFromName(name)).toBe(styleClass);
});
