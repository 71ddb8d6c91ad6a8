import { signIn } from '../bank/testing';

test('a secret shows a card number once', async () => {
  const { ask, run, service } = signIn();
  const { business } = (
    await ask('{ business { userCardHolder { bankingCards { id kind status last4 } } } }')
  ).data;
  const card = business.userCardHolder.bankingCards.find(
    ({ kind, status }: Record<string, string>) => kind === 'virtual' && status === 'active',
  );
  const { data } = await run('BankingCreateCardDetailsEncryptedKey', { cardId: card.id });
  const { secret } = data.bankingCreateCardDetailsEncryptedKey.encryptedKey;
  const open = () =>
    service.fetch(
      new Request(
        `http://processor.ledgora.localhost/card_details/v4/${secret}?show_spinner=false`,
      ),
    );

  expect(await (await open()).text()).toMatch(new RegExp(`(\\d{4} ){3}${card.last4}`));
  expect((await open()).status).toBe(410);
});
