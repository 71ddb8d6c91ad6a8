import { alert } from '../alert/alert';
import type { PlaidLink, PlaidLinkHandlers } from './plaidLink';
import { plaidAnswer, plaidAnswers, plaidBank, plaidBanks } from './simulatedPlaidLink';

type Answer = keyof typeof plaidAnswers;

const ask = () =>
  new Promise<Answer>((resolve) =>
    alert(
      plaidBank.get(),
      'Here people sign in to their other bank.',
      Object.entries(plaidAnswers).map(([answer, text]) => ({
        text,
        onPress: () => resolve(answer as Answer),
      })),
    ),
  );

function callHandler(answer: Answer, token: string, { onSuccess, onExit }: PlaidLinkHandlers) {
  if (answer === 'exit') return onExit({});
  if (answer === 'error') return onExit({ error: { errorMessage: 'The bank let nobody in' } });

  const name = plaidBank.get();
  const [first, second] = plaidBanks[name];
  const accounts = {
    'one account': [first],
    'other account': [second],
    'two accounts': [first, second],
    'no name': [{ mask: first.mask }],
  }[answer];
  const institution = { id: `ins_${name}`, name };
  onSuccess({
    publicToken: `public-${token}`,
    metadata: { institution, accounts, linkSessionId: 'link-session' },
  });
}

export const plaidLink: PlaidLink = {
  create: ({ token }) => ({
    async open(handlers) {
      const answer = plaidAnswer.get();
      if (answer === 'broken') throw new Error('Plaid Link did not open');
      void (answer === 'ask' ? ask() : Promise.resolve(answer)).then((chosen) =>
        callHandler(chosen, token, handlers),
      );
    },
  }),
};
