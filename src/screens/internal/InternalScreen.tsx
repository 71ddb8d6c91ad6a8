import { Box } from '@ledgora/design-kit';
import { useAtom } from 'jotai';
import { Suspense } from 'react';
import { Card } from '#components/card';
import { ListItem, ListProvider } from '#components/list';
import { PageScreen, useScreenHeaderHeight } from '#components/screen';
import { Toggle } from '#components/toggle';
import { debuggerEnabledState } from '#core/reports';

/** Tools for those who build the app. Customers never see it, so its texts are English only. */
export const InternalScreen = () => (
  <PageScreen title="Internal tools" trackingName="InternalBackButton" backLabel="Back">
    <Suspense>
      <Tools />
    </Suspense>
  </PageScreen>
);

function Tools() {
  const [isDebuggerEnabled, setDebuggerEnabled] = useAtom(debuggerEnabledState);
  const checked = isDebuggerEnabled === true;
  const switchDebugger = (isOn: boolean) => void setDebuggerEnabled(isOn);
  return (
    <Box padding="400" style={{ marginTop: useScreenHeaderHeight() }}>
      <Card variant="fill">
        <ListProvider>
          <ListItem
            disableTracking
            onPress={() => switchDebugger(!checked)}
            control={
              <Toggle
                accessibilityLabel="In-app debugger"
                checked={checked}
                disableTracking
                action={switchDebugger}
              />
            }
          >
            <ListItem.Content>
              <ListItem.Title title="In-app debugger" />
            </ListItem.Content>
          </ListItem>
        </ListProvider>
      </Card>
    </Box>
  );
}
