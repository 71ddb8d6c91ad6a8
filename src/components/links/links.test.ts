import { isOpenable } from './isOpenable';
import { findShopDomain, getShopDomain, getShopHandle } from './shopAddress';

test.each([
  ['https://vendrix.com/help', true],
  ['mailto:help@vendrix.com', true],
  ['otherbank://pay/1', true],
  ['javascript:alert(1)', false],
  ['JavaScript:alert(1)', false],
  ['data:text/html,x', false],
  ['file:///etc/hosts', false],
  ['com.vendrix.banking://now', false],
  ['vendrix.com', false],
])('the app passes %s to the system: %s', (url, expected) => {
  expect(isOpenable(url)).toBe(expected);
});

test('a store’s handle is the first label of its domain', () => {
  const domain = getShopDomain('https://harbor-coffee.shops.example:8443/admin?x=1');
  expect([domain, getShopHandle(domain)]).toEqual(['harbor-coffee.shops.example', 'harbor-coffee']);
  expect(findShopDomain('harbor coffee')).toBeUndefined();
  expect(() => getShopDomain('harbor coffee')).toThrow('Invalid shop URL: harbor coffee');
});
