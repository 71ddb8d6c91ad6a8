import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { getFile } from '@ledgora/platform';
import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { useDownloadAccountVerificationLetterUrlMutation } from '#api/banking/accounts';
import { useShowToast } from '#components/toasts';
import { isUserAuthCancelled } from '#core/errors';
import { use2FA } from '#identity';
import { LETTER_PATH } from './letterPath';
import { accountDetailsStrings } from './strings';

/** Fetches the letter that proves whose an account is, and opens it. */
export function useVerificationLetter() {
  const [i18n] = useI18n(accountDetailsStrings);
  const navigation = useNavigation();
  const { tfaEnabled, tfaSetupAlert } = use2FA();
  const { showErrorToast } = useShowToast();
  const [requestLetter] = useDownloadAccountVerificationLetterUrlMutation();
  // Whoever has left, perhaps by a logout, finds no letter that they asked for before.
  const [leaving] = useState(() => new AbortController());
  useEffect(() => () => leaving.abort(), [leaving]);

  /** Gives what the bank says when it has no letter. */
  async function fetchLetter(bankAccountId: string): Promise<string | undefined> {
    const { data, errors } = await requestLetter({
      variables: { bankAccountId, date: String(new Date()) },
    });
    const { fileUrl, userErrors } = data?.downloadAccountVerificationLetter ?? {};
    const [refusal] = userErrors ?? [];
    if (refusal?.message) return refusal.message;
    if (errors?.length || refusal || !fileUrl)
      throw new Error(errors?.[0]?.message ?? 'The answer holds no address');
    const status = await getFile(fileUrl, LETTER_PATH, leaving.signal);
    if (status !== 200) throw new Error(`The letter's address answered ${status}`);
    return undefined;
  }

  return async (bankAccountId: string) => {
    if (!tfaEnabled) return tfaSetupAlert();
    try {
      const refusal = await fetchLetter(bankAccountId);
      if (leaving.signal.aborted || !navigation.isFocused()) return;
      if (refusal) return showErrorToast(refusal);
      navigation.navigate('VerificationLetter');
    } catch (error) {
      if (leaving.signal.aborted || isUserAuthCancelled(error)) return;
      Observability.logger.error({
        tags: ['useVerificationLetter'],
        message: 'Failed to load the verification letter',
        error,
      });
      if (navigation.isFocused()) showErrorToast(i18n.translate('letterError'));
    }
  };
}
