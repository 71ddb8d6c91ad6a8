import { Box, Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { useEffect, useState } from 'react';
import { Avatar } from '#components/avatar';
import { Card } from '#components/card';
import { EntityItem } from '#components/entity-item';
import { IconButton } from '#components/icons';
import { ListProvider } from '#components/list';
import { ActionsPopoverMenu } from '#components/popover-menu';
import type { ScreenProps } from '#core/navigation';
import type { BusinessOwner } from './businessOwner';
import { OnboardingProgressStepLayout } from './OnboardingProgressStepLayout';
import { businessOwnersStrings } from './strings';

/** The list of everyone who owns a large part of a registered business. */
export function BusinessOwnersScreen({
  navigation,
  route,
}: ScreenProps<'OnboardingBusinessOwners'>) {
  const [i18n] = useI18n(businessOwnersStrings);
  const owners = useOwners(route.params?.addedOwner);
  const applicant = i18n.translate('ownerName');
  const addOwner = i18n.translate('addOwner');

  return (
    <OnboardingProgressStepLayout
      currentStep="businessOwners"
      title={i18n.translate('title')}
      note={
        <Text variant="bodySmall" color="text-secondary" textAlign="center">
          {i18n.translate('certification')}
        </Text>
      }
      trackingName="OnboardingBusinessOwnersNextButton"
      onNext={() => navigation.navigate('OnboardingReview')}
    >
      <Card variant="fill">
        <Box paddingVertical="200">
          <ListProvider>
            <EntityItem>
              <EntityItem.Leading>
                <Avatar name={applicant} entityType="person" size="large" shape="rectangle" />
              </EntityItem.Leading>
              <EntityItem.Content>
                <EntityItem.Title title={applicant} />
                <EntityItem.Description text={i18n.translate('ownerRelationship')} />
              </EntityItem.Content>
            </EntityItem>
            {owners.map((owner) => (
              <BusinessOwnerListItem key={owner.id} name={owner.name} />
            ))}
            <EntityItem
              accessibilityLabel={addOwner}
              trackingName="OnboardingBusinessOwnersAddOwnerRow"
              opens="OnboardingAddBusinessOwner"
              onPress={() => navigation.navigate('OnboardingAddBusinessOwner')}
            >
              <EntityItem.Leading>
                <Avatar icon="plus" size="large" shape="rectangle" />
              </EntityItem.Leading>
              <EntityItem.Content>
                <EntityItem.Title title={addOwner} />
              </EntityItem.Content>
            </EntityItem>
          </ListProvider>
        </Box>
      </Card>
      <Box padding="400" borderRadius="rounded-md" backgroundColor="surface-sunken">
        <Text variant="bodySmall" color="text-secondary">
          {i18n.translate('legalNotice')}
        </Text>
      </Box>
    </OnboardingProgressStepLayout>
  );
}

/** The sheet returns one owner at a time. */
function useOwners(added?: BusinessOwner) {
  const [owners, setOwners] = useState<readonly BusinessOwner[]>([]);
  useEffect(() => {
    if (!added) return;
    setOwners((before) => (before.some(({ id }) => id === added.id) ? before : [...before, added]));
  }, [added]);
  return owners;
}

function BusinessOwnerListItem({ name }: { name: string }) {
  const [i18n] = useI18n(businessOwnersStrings);
  return (
    <EntityItem>
      <EntityItem.Leading>
        <Avatar name={name} entityType="person" size="large" shape="rectangle" />
      </EntityItem.Leading>
      <EntityItem.Content>
        <EntityItem.Title title={name} />
      </EntityItem.Content>
      <EntityItem.Trailing>
        {/* Stays at the edge when large text pushes it below the name. */}
        <Box alignItems="flex-end">
          <ActionsPopoverMenu
            label={i18n.translate('ownerActions', { ownerName: name })}
            actions={[
              {
                id: 'delete',
                icon: 'trash',
                label: i18n.translate('deleteOwner'),
                tone: 'critical',
                disableTracking: true,
                // Removing an owner isn't built yet.
                onPress() {},
              },
            ]}
            renderActivator={({ toggle, anchorRef }) => (
              <IconButton
                type="menu"
                emphasis="ghost"
                accessibilityLabel={i18n.translate('ownerActions', { ownerName: name })}
                trackingName="OnboardingBusinessOwnersOwnerMenuButton"
                anchorRef={anchorRef}
                onPress={toggle}
              />
            )}
          />
        </Box>
      </EntityItem.Trailing>
    </EntityItem>
  );
}
