import { lazyScreen } from '#components/lazy-screen';
import { onSignOut } from '#core/account';
import { defineRoute } from '#core/navigation';
import { keepLetter } from './letterPath';

/** Shows the letter that was fetched last. */
export const verificationLetterRoute = defineRoute()({
  id: 'ledgora:verification-letter',
  name: 'VerificationLetter',
  component: lazyScreen(() =>
    import('./VerificationLetterScreen').then((m) => m.VerificationLetterScreen),
  ),
  navigationType: 'modal',
  presentationStyle: 'fullScreenModal',
  title: { en: 'Verification letter' },
});

onSignOut({
  tags: ['useResetAccount', 'removeVerificationLetter'],
  message: 'Exception removing the verification letter',
  run: () => keepLetter(),
});
