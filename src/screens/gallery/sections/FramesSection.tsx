import { Box, Text } from '@ledgora/design-kit';
import { useState } from 'react';
import { ScrollView } from 'react-native';
import { Button } from '#components/button';
import { useDialog } from '#components/dialogs';
import { IconButton } from '#components/icons';
import {
  Screen,
  ScreenHeader,
  SheetScreen,
  useScreenFooterHeight,
  useScreenHeaderHeight,
} from '#components/screen';
import { useShowToast } from '#components/toasts';
import { useFormGuard } from '#components/unsaved-changes';
import { nothing, Sample } from '../Sample';

export function FramesSection() {
  return (
    <Box gap="600">
      <DialogSamples />
      <ToastSamples />
      <BrokenScreen />
      <Sample name="a screen: its lines scroll under both fades">
        <Box height={360} borderRadius="rounded-md" overflow="hidden">
          <Screen
            surface="surface-elevated-strong"
            footerFade="scrim"
            header={
              <ScreenHeader
                left={<IconButton type="arrow-left" accessibilityLabel="Back" onPress={nothing} />}
                middle={<Text variant="body+">Transactions</Text>}
                right={<IconButton type="search" accessibilityLabel="Search" onPress={nothing} />}
              />
            }
            footer={
              <Box padding="400">
                <Button emphasis="high" onPress={nothing}>
                  Transfer money
                </Button>
              </Box>
            }
          >
            <Lines />
          </Screen>
        </Box>
      </Sample>
      <Sample name="a sheet, ready and loading">
        <Box height={240} borderRadius="rounded-md" overflow="hidden">
          <SheetScreen title="Rename account" onClose={nothing} closeAccessibilityLabel="Close">
            <Lines />
          </SheetScreen>
        </Box>
        <Box height={240} borderRadius="rounded-md" overflow="hidden">
          <SheetScreen
            title="Rename account"
            onClose={nothing}
            closeAccessibilityLabel="Close"
            loading
          />
        </Box>
      </Sample>
    </Box>
  );
}
FramesSection.title = 'Frames';

function Lines() {
  const paddingTop = useScreenHeaderHeight();
  const paddingBottom = useScreenFooterHeight();
  return (
    <ScrollView
      tabIndex={0}
      contentContainerStyle={{ paddingTop, paddingBottom, paddingHorizontal: 16, gap: 8 }}
    >
      {Array.from({ length: 24 }, (_, i) => (
        <Text key={i} variant="body">
          Line {i + 1}
        </Text>
      ))}
    </ScrollView>
  );
}

function DialogSamples() {
  const { showDialog, hideDialog } = useDialog();
  const [hasChanges, setHasChanges] = useState(false);
  useFormGuard({ hasChanges, isSubmitting: false, undo: 'nothing to undo' });
  const ask = (yes: string) =>
    showDialog({
      title: 'Log out of owner@harbor.example?',
      body: "You'll be logged out of all Vendrix apps on this device.",
      actions: [
        { label: 'Cancel', variant: 'tertiary', onPress: hideDialog },
        { label: yes, variant: 'destructive', onPress: hideDialog },
      ],
    });
  return (
    <Sample name="dialogs">
      <Box flexDirection="row" flexWrap="wrap" gap="200">
        <Button size="small" fullWidth={false} emphasis="medium" onPress={() => ask('Log out')}>
          Short labels
        </Button>
        <Button
          size="small"
          fullWidth={false}
          emphasis="medium"
          onPress={() => ask('Von allen Geräten abmelden')}
        >
          Long labels
        </Button>
        <Button
          size="small"
          fullWidth={false}
          emphasis="medium"
          onPress={() => setHasChanges(!hasChanges)}
        >
          {hasChanges ? 'Save the changes' : 'Change something'}
        </Button>
      </Box>
    </Sample>
  );
}

/** Shows the error page that users see when a screen crashes. */
function BrokenScreen() {
  const [isBroken, setBroken] = useState(false);
  if (isBroken) throw new Error('A screen of the gallery was broken on purpose');
  return (
    <Sample name="a fault while a screen is drawn">
      <Button size="small" fullWidth={false} emphasis="medium" onPress={() => setBroken(true)}>
        Break
      </Button>
    </Sample>
  );
}

function ToastSamples() {
  const toasts = useShowToast();
  return (
    <Sample name="toasts">
      <Box flexDirection="row" flexWrap="wrap" gap="200">
        <Button
          size="small"
          fullWidth={false}
          emphasis="medium"
          onPress={() => toasts.showSuccessToast('Transfer sent')}
        >
          Success
        </Button>
        <Button
          size="small"
          fullWidth={false}
          emphasis="medium"
          onPress={() =>
            toasts.showErrorToast("Couldn't open this link", {
              label: 'Copy URL',
              onPress: nothing,
            })
          }
        >
          Failure
        </Button>
        <Button
          size="small"
          fullWidth={false}
          emphasis="medium"
          onPress={() => toasts.showInfoToast('Your statement will be ready tomorrow morning')}
        >
          Info
        </Button>
        <Button
          size="small"
          fullWidth={false}
          emphasis="medium"
          onPress={() => {
            const { loadingSucceeded } = toasts.showLoadingToast('Sending…');
            setTimeout(() => loadingSucceeded('Sent'), 2000);
          }}
        >
          Loading
        </Button>
      </Box>
    </Sample>
  );
}
