import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import type { ReactNode } from 'react';
import { Spinner } from '#components/icons';
import { NetworkError } from '#components/network-error';
import { useStageName } from '#components/screen';
import type { ScreenData } from '#components/screen-data';
import { FormModal } from '../form/FormModal';
import { recipientFormStrings } from '../strings';

interface LoadingMethodProps<Data> {
  state: ScreenData<Data>;
  trackingName: string;
  children: (data: Data) => ReactNode;
}

/** Shows the form once its data have loaded. */
export function LoadingMethod<Data>({ state, trackingName, children }: LoadingMethodProps<Data>) {
  const [i18n] = useI18n(recipientFormStrings);
  const title = i18n.translate('paymentMethod');
  useStageName(title);
  if (state.status === 'ready') return children(state.data);
  return (
    <FormModal title={title} trackingName={trackingName}>
      {state.status === 'failed' ? (
        <NetworkError error={state.error} isRetrying={state.isRetrying} onRefresh={state.retry} />
      ) : (
        <Box testID="loadingSpinner" flex={1} alignItems="center" justifyContent="center">
          <Spinner />
        </Box>
      )}
    </FormModal>
  );
}
