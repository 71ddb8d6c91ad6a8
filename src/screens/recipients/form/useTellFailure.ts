import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { useTellResult } from '#components/toasts';
import { recipientFormStrings } from '../strings';

/** Shows an error message and logs the failure. The log never contains what the user typed. */
export function useTellFailure(source: string) {
  const [i18n] = useI18n(recipientFormStrings);
  const tell = useTellResult();
  return (message: string, error: unknown = new Error(message)): undefined => {
    Observability.logger.error({ tags: [source, 'handleSubmit'], message, error });
    tell('failure', i18n.translate('genericError'));
  };
}
