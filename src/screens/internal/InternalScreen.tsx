import { Box } from '@ledgora/design-kit';
import { buildSettings } from '@ledgora/platform';
import { useAtom } from 'jotai';
import { type ReactNode, Suspense } from 'react';
import { Card } from '#components/card';
import { ListItem, ListProvider } from '#components/list';
import { PageScreen, PageScroll } from '#components/screen';
import { Section } from '#components/section';
import { SegmentedButton } from '#components/segmented-button';
import { Toggle } from '#components/toggle';
import {
  BetaFlagName,
  betaFlagOverridesState,
  type DeviceFlag,
  deviceFlagOverridesState,
  deviceFlags,
  useBetaFlags,
} from '#core/flags';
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
  return (
    <PageScroll>
      <Box padding="400" gap="600">
        <Rows>
          <SwitchRow
            title="In-app debugger"
            checked={isDebuggerEnabled === true}
            onSwitch={(isOn) => void setDebuggerEnabled(isOn)}
          />
        </Rows>
        {buildSettings.flavour !== 'release' && (
          <>
            <DeviceFlags />
            <BetaFlags />
          </>
        )}
      </Box>
    </PageScroll>
  );
}

function DeviceFlags() {
  const [overrides, setOverrides] = useAtom(deviceFlagOverridesState);
  return (
    <Section title="Device flags">
      <Rows>
        {(Object.keys(deviceFlags) as DeviceFlag[]).map((flag) => (
          <SwitchRow
            key={flag}
            title={deviceFlags[flag].label}
            checked={overrides[flag] ?? deviceFlags[flag].default}
            onSwitch={(isOn) => void setOverrides({ ...overrides, [flag]: isOn })}
          />
        ))}
      </Rows>
    </Section>
  );
}

function BetaFlags() {
  const [overrides, setOverrides] = useAtom(betaFlagOverridesState);
  const { isBetaFlagEnabled } = useBetaFlags();
  return (
    <Section title="Beta flags">
      <Rows>
        {Object.values(BetaFlagName).map((flag) => {
          const isOnAtServer = isBetaFlagEnabled(flag, { skipOverrideCheck: true });
          return (
            <ListItem key={flag}>
              <ListItem.Content>
                <ListItem.Title title={flag} />
                <SegmentedButton
                  options={[
                    { value: 'server', label: isOnAtServer ? 'Server: on' : 'Server: off' },
                    { value: 'true', label: 'On' },
                    { value: 'false', label: 'Off' },
                  ].map((option) => ({
                    ...option,
                    accessibilityLabel: `${flag}: ${option.label}`,
                  }))}
                  selectedValue={`${overrides[flag] ?? 'server'}`}
                  onChange={(choice) =>
                    void setOverrides({
                      ...overrides,
                      [flag]: choice === 'server' ? undefined : choice === 'true',
                    })
                  }
                />
              </ListItem.Content>
            </ListItem>
          );
        })}
      </Rows>
    </Section>
  );
}

const Rows = ({ children }: { children: ReactNode }) => (
  <Card variant="fill">
    <ListProvider>{children}</ListProvider>
  </Card>
);

interface SwitchRowProps {
  title: string;
  checked: boolean;
  onSwitch: (isOn: boolean) => void;
}

const SwitchRow = ({ title, checked, onSwitch }: SwitchRowProps) => (
  <ListItem
    disableTracking
    accessibilityRole="switch"
    accessibilityLabel={title}
    accessibilityState={{ checked }}
    onPress={() => onSwitch(!checked)}
  >
    <ListItem.Content>
      <ListItem.Title title={title} />
    </ListItem.Content>
    <ListItem.Trailing>
      <Toggle isReadByRow checked={checked} disableTracking action={onSwitch} />
    </ListItem.Trailing>
  </ListItem>
);
