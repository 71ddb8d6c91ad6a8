import { canAddCardToWallet, deviceSimulator, WalletProvisioningNativeModule } from '..';

const card = {
  name: 'Amara Okafor',
  lastFour: '4821',
  description: 'A card',
  brand: 'visa',
  primaryAccountIdentifier: null,
};
const add = () => WalletProvisioningNativeModule.present('{}', card, false, null);
const takes = async (cardLastFour: string) => {
  const check = { cardLastFour, primaryAccountIdentifier: null };
  return canAddCardToWallet({ ...check, supportsTapToPay: false, testEnvironment: false });
};

beforeEach(() => deviceSimulator.reset());

test('each card can be added to the wallet once', async () => {
  expect(await takes('4821')).toEqual({ canAddCard: true });
  await add();
  expect(await takes('4821')).toMatchObject({
    canAddCard: false,
    details: { token: { state: 'TOKEN_STATE_ACTIVE' } },
  });
  expect(await takes('0917')).toEqual({ canAddCard: true });
});

test('a cancelled card is not in the wallet, and can be added later', async () => {
  deviceSimulator.walletAnswer.set('USER_CANCELED');
  await expect(add()).rejects.toMatchObject({ code: 'USER_CANCELED' });
  expect(await takes('4821')).toEqual({ canAddCard: true });
});
