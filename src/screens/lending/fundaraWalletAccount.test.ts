import { getVisibleFundaraWalletAccount } from './fundaraWalletAccount';

test.each([
  ['a customer, with the line of credit switched on', true, false, false, undefined],
  ['a colleague', true, false, true, 'fundara-line'],
  ['a developer', true, true, false, 'fundara-line'],
  ['a colleague, with the line of credit switched off', false, false, true, undefined],
])('what the wallet shows to %s', (_who, isFundaraLineEnabled, isDevBuild, isInternalBuild, id) => {
  const account = getVisibleFundaraWalletAccount({
    isFundaraLineEnabled,
    isDevBuild,
    isInternalBuild,
  });
  expect(account?.id).toBe(id);
});
