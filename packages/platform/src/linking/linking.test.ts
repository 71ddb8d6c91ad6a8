import { deviceSimulator, linking } from '@ledgora/platform';

afterEach(() => deviceSimulator.reset());

test('web pages and emails are opened, but no address that would run code', async () => {
  await linking.openURL('https://example.com/help');
  await linking.openURL('mailto:help@example.com');
  for (const url of ['javascript:alert(1)', 'data:text/html,x', 'file:///etc/hosts', 'no address'])
    await expect(linking.openURL(url)).rejects.toThrow('No app can open');
  expect(deviceSimulator.links.opened.get()).toEqual([
    'https://example.com/help',
    'mailto:help@example.com',
  ]);
});

test('links to the app are opened in the app', async () => {
  const heard: string[] = [];
  const subscription = linking.addEventListener('url', ({ url }) => heard.push(url));
  await linking.openURL('com.vendrix.banking://cards');
  deviceSimulator.links.follow('com.vendrix.banking://timeline');
  subscription.remove();
  deviceSimulator.links.follow('com.vendrix.banking://now');
  expect(heard).toEqual(['com.vendrix.banking://cards', 'com.vendrix.banking://timeline']);
});
