import { Box, Text, useTextScaleSettings } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { Avatar } from '#components/avatar';
import { Badge } from '#components/badge';
import { Card } from '#components/card';
import { Icon, Spinner, ValtrioIconLeaf } from '#components/icons';
import { type CommerceConnection, SHOP_COMMERCE_CONNECTION_TYPE } from './selection';

export interface BusinessEntityCardProps {
  name: string;
  commerceConnection?: CommerceConnection;
  commerceConnectionImageUrl?: string;
  subtitle?: string;
  accessibilityLabel: string;
  disabled?: boolean;
  selected?: boolean;
  isWaiting?: boolean;
  trackingName?: string;
  onPress: () => void;
}

/** One business in the list. */
export function BusinessEntityCard({
  name,
  commerceConnection,
  commerceConnectionImageUrl,
  subtitle,
  accessibilityLabel,
  disabled = false,
  selected = false,
  isWaiting = false,
  trackingName = 'BusinessEntityCard',
  onPress,
}: BusinessEntityCardProps) {
  const look = { variant: 'choice', borderRadius: 'rounded-md', padding: '400' } as const;
  const connectionName = !disabled && commerceConnection?.name;
  const secondLine = subtitle ?? commerceConnection?.name;
  const lines = useTextScaleSettings().isAccessibleFontScale ? undefined : 1;
  const content = (
    <Box flexDirection="row" alignItems="center" gap="400" opacity={disabled ? 0.5 : 1}>
      <Avatar size="large" shape="rounded" variant="highlight" name={name} />
      <Box flex={1} gap="100">
        <Text variant="body+" numberOfLines={lines}>
          {name}
        </Text>
        {connectionName ? (
          <Badge
            text={connectionName}
            leading={
              <ConnectionMark
                connection={commerceConnection}
                imageUrl={commerceConnectionImageUrl}
              />
            }
          />
        ) : (
          !!secondLine && (
            <Text variant="bodySmall" color="text-secondary" numberOfLines={lines}>
              {secondLine}
            </Text>
          )
        )}
      </Box>
      {isWaiting && <Spinner />}
      {selected && <Icon type="checkmark" color="icon-brand" fontScaling={false} />}
    </Box>
  );
  if (disabled)
    return (
      <Box accessible role="button" aria-label={accessibilityLabel} aria-disabled>
        <Card {...look}>{content}</Card>
      </Box>
    );
  return (
    <Card
      {...look}
      accessibilityLabel={accessibilityLabel}
      accessibilityState={{ busy: isWaiting }}
      trackingName={trackingName}
      onPress={onPress}
    >
      {content}
    </Card>
  );
}

interface ConnectionMarkProps {
  connection?: CommerceConnection;
  imageUrl?: string;
}

function ConnectionMark({ connection, imageUrl }: ConnectionMarkProps) {
  const { dimensions, effectStyles, spacing } = useValtrioTheme();
  if (imageUrl) return <Avatar size="micro" shape="rounded" image={{ uri: imageUrl }} />;
  if (connection?.type !== SHOP_COMMERCE_CONNECTION_TYPE)
    return <Avatar size="micro" shape="rounded" name={connection?.name ?? ''} />;
  return (
    <Box
      testID="commerce-connection-shop-logo"
      width={dimensions.avatarExtraSmall}
      height={dimensions.avatarExtraSmall}
      alignItems="center"
      justifyContent="center"
      borderRadius="full"
      backgroundColor="surface-backdrop-base"
      style={effectStyles['borders-subtle']}
    >
      <ValtrioIconLeaf name="vendrix" color="white" size={spacing['250']} />
    </Box>
  );
}
