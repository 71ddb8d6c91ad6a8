import { Box, Text } from '@ledgora/design-kit';
import { useState } from 'react';
import { Avatar } from '#components/avatar';
import { Button } from '#components/button';
import { Card, useItemAnimation } from '#components/card';
import { EntityItem } from '#components/entity-item';
import { Icon, IconButton } from '#components/icons';
import { ListItem, ListProvider } from '#components/list';
import { ActionsPopoverMenu } from '#components/popover-menu';
import { SkeletonBone, SkeletonCrossfade } from '#components/skeleton';
import { nothing, Sample } from '../Sample';

const recipients = [
  { name: 'Harbor Roasters', account: 'Wire ·· 4821' },
  { name: 'Lindqvist & Söhne Kaffeerösterei Hamburg GmbH', account: 'ACH ·· 0917' },
  { name: 'Pier 9 Rent', account: 'Check' },
];

export function RowsSection() {
  return (
    <Box gap="600">
      <EntityRows />
      <Sample name="plain rows">
        <Card variant="fill">
          <ListProvider>
            <ListItem onPress={nothing} accessibilityLabel="Recipients">
              <ListItem.Leading>
                <Icon type="profile-outlined" />
              </ListItem.Leading>
              <ListItem.Content>
                <ListItem.Title title="Recipients" />
              </ListItem.Content>
              <ListItem.Trailing>
                <Icon type="chevron-right" color="icon-disabled" />
              </ListItem.Trailing>
            </ListItem>
            <ListItem disabled onPress={nothing} accessibilityLabel="Biometric login">
              <ListItem.Leading>
                <Icon type="face-id" />
              </ListItem.Leading>
              <ListItem.Content>
                <ListItem.Title title="Biometric login" />
                <ListItem.Summary text="This phone has no sensor" />
              </ListItem.Content>
            </ListItem>
          </ListProvider>
        </Card>
      </Sample>
      <Cards />
      <Sample name="a menu">
        <Box flexDirection="row" justifyContent="flex-end">
          <ActionsPopoverMenu
            label="More"
            actions={[
              { id: 'view', icon: 'profile-outlined', label: 'View profile', onPress: nothing },
              { id: 'out', icon: 'exit', label: 'Log out', tone: 'critical', onPress: nothing },
            ]}
            renderActivator={({ toggle, anchorRef }) => (
              <IconButton
                type="menu"
                accessibilityLabel="More"
                anchorRef={anchorRef}
                onPress={toggle}
              />
            )}
          />
        </Box>
      </Sample>
      <Loading />
    </Box>
  );
}
RowsSection.title = 'Rows and cards';

function EntityRows() {
  const [isEditing, setEditing] = useState(false);
  return (
    <Sample name="rows that can be swiped to the left">
      <Card variant="fill">
        <ListProvider>
          {recipients.map(({ name, account }) => (
            <EntityItem
              key={name}
              deletable={isEditing}
              draggable={isEditing}
              swipeResetKey={isEditing}
              onPress={nothing}
            >
              <EntityItem.Leading>
                <Avatar size="large" shape="rounded" name={name} />
              </EntityItem.Leading>
              <EntityItem.Content>
                <EntityItem.Title title={name} />
                <EntityItem.Description text={account} />
              </EntityItem.Content>
              <EntityItem.Trailing>
                <Text variant="body+">$1,200.00</Text>
              </EntityItem.Trailing>
              <EntityItem.Actions>
                <IconButton
                  type="trash"
                  size="small"
                  emphasis="primary"
                  tone="critical"
                  accessibilityLabel={`Delete ${name}`}
                  onPress={nothing}
                />
              </EntityItem.Actions>
            </EntityItem>
          ))}
        </ListProvider>
      </Card>
      <Button
        size="small"
        emphasis="medium"
        fullWidth={false}
        onPress={() => setEditing(!isEditing)}
      >
        {isEditing ? 'Done' : 'Edit'}
      </Button>
    </Sample>
  );
}

const variants = ['default', 'flat', 'outline', 'fill', 'choice'] as const;
const glows = ['rainbow', 'green', 'grey'] as const;

const Cards = () => (
  <Sample name="cards">
    {variants.map((variant) => (
      <Card
        key={variant}
        variant={variant}
        padding="400"
        accessibilityLabel={variant}
        onPress={nothing}
      >
        <Text variant="body">{variant}</Text>
      </Card>
    ))}
    {glows.map((glow) => (
      <Card key={glow} glow={glow} variant="fill" padding="400">
        <Box height={72} justifyContent="center">
          <Text variant="body">{glow} glow</Text>
        </Box>
      </Card>
    ))}
    <ChangingCard />
  </Sample>
);

function ChangingCard() {
  const [isShown, setShown] = useState(true);
  return isShown ? (
    <Card padding="400">
      <ChangingContent onDismissed={() => setShown(false)} />
    </Card>
  ) : null;
}

function ChangingContent({ onDismissed }: { onDismissed: () => void }) {
  const { prepareUpdate, dismiss } = useItemAnimation();
  const [isLong, setLong] = useState(false);
  const change = () => {
    prepareUpdate();
    setLong(!isLong);
  };
  return (
    <Box gap="200">
      <Text variant="body+">Finish setting up your card</Text>
      {isLong && (
        <Text variant="body" color="text-secondary">
          It arrives in seven to ten days. You can already add it to your phone's wallet.
        </Text>
      )}
      <Box flexDirection="row" gap="200">
        <Button size="small" emphasis="medium" fullWidth={false} onPress={change}>
          {isLong ? 'Less' : 'More'}
        </Button>
        <Button
          size="small"
          emphasis="tertiary"
          fullWidth={false}
          onPress={() => dismiss(onDismissed)}
        >
          Dismiss
        </Button>
      </Box>
    </Box>
  );
}

function Loading() {
  const [isLoading, setLoading] = useState(true);
  return (
    <Sample name="a skeleton and its content">
      <SkeletonCrossfade
        mode="inline"
        loading={isLoading}
        skeleton={<SkeletonBone width="60%" height={34} />}
      >
        <Text variant="numberMedium">$128,450.12</Text>
      </SkeletonCrossfade>
      <Button
        size="small"
        emphasis="medium"
        fullWidth={false}
        onPress={() => setLoading(!isLoading)}
      >
        {isLoading ? 'Load' : 'Start over'}
      </Button>
    </Sample>
  );
}
