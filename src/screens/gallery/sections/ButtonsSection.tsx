import { Action, BaseButton, Box, IconButton } from '@ledgora/design-kit';
import { Button } from '#components/button';
import { nothing, Sample } from '../Sample';

const emphases = ['high', 'medium', 'tertiary', 'low'] as const;

export function ButtonsSection() {
  return (
    <Box gap="600">
      {emphases.map((emphasis) => (
        <Sample key={emphasis} name={emphasis}>
          <Button emphasis={emphasis} size="large" onPress={nothing}>
            Transfer money
          </Button>
          <Button emphasis={emphasis} icon="plus" onPress={nothing}>
            Add recipient
          </Button>
          <Box flexDirection="row" flexWrap="wrap" gap="200">
            <Button emphasis={emphasis} size="small" fullWidth={false} onPress={nothing}>
              Small
            </Button>
            <Button emphasis={emphasis} type="pill" fullWidth={false} onPress={nothing}>
              Pill
            </Button>
            <Button emphasis={emphasis} fullWidth={false} destructive onPress={nothing}>
              Delete
            </Button>
            <Button emphasis={emphasis} fullWidth={false} disabled>
              Disabled
            </Button>
            <Button emphasis={emphasis} fullWidth={false} loading>
              Loading
            </Button>
          </Box>
        </Sample>
      ))}
      <Sample name="a long label">
        <Button emphasis="high" icon="arrow-up-right" iconPosition="trailing" onPress={nothing}>
          Überweisungsvorlagen für wiederkehrende Lieferantenzahlungen verwalten
        </Button>
      </Sample>
      <Sample name="kit buttons">
        <BaseButton emphasis="high" icon="check" onPress={nothing}>
          Save
        </BaseButton>
        <BaseButton emphasis="medium" onPress={nothing}>
          Edit
        </BaseButton>
        <Box flexDirection="row" gap="400" alignItems="center">
          <BaseButton emphasis="low" type="pill" onPress={nothing}>
            Pill
          </BaseButton>
          <BaseButton emphasis="low" onPress={nothing}>
            Plain
          </BaseButton>
          <BaseButton emphasis="low" destructive onPress={nothing}>
            Remove
          </BaseButton>
          <BaseButton emphasis="high" fullWidth={false} loading>
            Wait
          </BaseButton>
        </Box>
      </Sample>
      <Sample name="icon buttons, badges, menu and actions">
        <Box flexDirection="row" gap="600" alignItems="center">
          <IconButton type="notification" accessibilityLabel="Inbox" onPress={nothing} />
          <IconButton
            type="notification"
            accessibilityLabel="Inbox"
            indicator={<IconButton.Badge value={7} />}
            onPress={nothing}
          />
          <IconButton
            type="notification"
            accessibilityLabel="Inbox"
            indicator={<IconButton.Badge value={142} extendsIntrinsicSize />}
            onPress={nothing}
          />
          <IconButton
            type="settings"
            accessibilityLabel="Settings"
            indicator={<IconButton.DotIndicator accessibilityLabel="new" />}
            onPress={nothing}
          />
          <IconButton type="trash" accessibilityLabel="Delete" disabled />
          <IconButton
            type="menu"
            accessibilityLabel="More"
            menu={{
              title: 'Everyday account',
              items: [
                { title: 'Rename', icon: 'edit', onPress: nothing },
                { title: 'Copy account number', icon: 'copy', onPress: nothing },
                { title: 'Close account', icon: 'trash', destructive: true, onPress: nothing },
              ],
            }}
          />
          <Action label="See all" onPress={nothing} />
        </Box>
      </Sample>
    </Box>
  );
}
ButtonsSection.title = 'Buttons';
