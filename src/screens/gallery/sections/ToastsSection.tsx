import { Box, Button, ToastProvider, useShowToast } from '@ledgora/design-kit';
import { useRef } from 'react';
import { Sample } from '../Sample';

export const ToastsSection = () => (
  <Box height={460} overflow="hidden">
    <ToastProvider>
      <Toasts />
    </ToastProvider>
  </Box>
);
ToastsSection.title = 'Toasts of the kit';

function Toasts() {
  const toasts = useShowToast();
  const loading = useRef<ReturnType<typeof toasts.showLoadingToast>>(undefined);
  const undo = { label: 'Undo', onPress: () => toasts.showInfoToast('Back as it was') };
  const examples = {
    Success: () => toasts.showSuccessToast('Payment sent'),
    Error: () => toasts.showErrorToast('The payment did not go through', { hideDelay: 2000 }),
    'With an action': () => toasts.showInfoToast('Card locked', undo),
    Magic: () => toasts.showMagicToast('Sorted by themselves'),
    Loading: () => {
      loading.current = toasts.showLoadingToast('Sending');
    },
    'It succeeded': () => loading.current?.loadingSucceeded('Sent'),
    'It failed': () => loading.current?.loadingFailed('Not sent'),
    Hide: toasts.hideToast,
  };
  return (
    <Sample name="one after the other" flexDirection="row" flexWrap="wrap">
      {Object.entries(examples).map(([name, show]) => (
        <Button key={name} emphasis="medium" fullWidth={false} throttlingDisabled onPress={show}>
          {name}
        </Button>
      ))}
    </Sample>
  );
}
