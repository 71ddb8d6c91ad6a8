import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { getFile } from '@ledgora/platform';
import { useNavigation } from '@react-navigation/native';
import { useDownloadAccountVerificationLetterUrlMutation } from '#api/banking/accounts';
import { useShowToast } from '#components/toasts';
import { useOwnScreen } from '#core/navigation';
import { askBank, type BankAnswer, reasonOf, retryOnce } from '#core/submission';
import { use2FA } from '#identity';
import { keepLetter, newLetterPath } from './letterPath';
import { accountDetailsStrings } from './strings';

/** Fetches the letter that proves who owns an account, and opens it. */
export function useVerificationLetter() {
  const [i18n] = useI18n(accountDetailsStrings);
  const navigation = useNavigation();
  const { tfaEnabled, tfaSetupAlert } = use2FA();
  const { showErrorToast } = useShowToast();
  const [requestLetter] = useDownloadAccountVerificationLetterUrlMutation();
  const ownScreen = useOwnScreen();

  async function fetchLetter(bankAccountId: string, signal: AbortSignal): Promise<BankAnswer> {
    const letter = await retryOnce(() =>
      askBank(
        () => requestLetter({ variables: { bankAccountId, date: String(new Date()) } }),
        ({ fileUrl }) => fileUrl,
      ),
    );
    if (letter.status !== 'done') return letter;
    try {
      const path = newLetterPath();
      const status = await getFile(letter.made, path, signal);
      if (status !== 200) throw new Error(`The letter's address answered ${status}`);
      await keepLetter(path);
      return letter;
    } catch (error) {
      return { status: 'unclear', userErrors: [], error };
    }
  }

  return async (bankAccountId: string) => {
    if (!tfaEnabled) return tfaSetupAlert();
    const { isOnTop, signal } = ownScreen;
    const answer = await fetchLetter(bankAccountId, signal);
    // The user has left the screen, perhaps by logging out.
    if (signal.aborted || answer.status === 'cancelled') return;
    if (answer.status === 'done') {
      if (isOnTop()) navigation.navigate('VerificationLetter');
      return;
    }
    const refusal = answer.userErrors[0]?.message;
    if (!refusal)
      Observability.logger.error({
        tags: ['useVerificationLetter'],
        message: 'Failed to load the verification letter',
        error: answer.error ?? new Error(reasonOf(answer) || 'The answer holds no address'),
      });
    if (isOnTop()) showErrorToast(refusal || i18n.translate('letterError'));
  };
}
