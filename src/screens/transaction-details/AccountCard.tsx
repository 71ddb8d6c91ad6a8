import { Box, Text, useTextScaleSettings } from '@ledgora/design-kit';
import type { ReactNode } from 'react';
import { Avatar } from '#components/avatar';

export interface AccountCardProps {
  title: string;
  subtitle?: string;
  /** The masked number, such as "·· 4821". */
  accountNumbers?: string;
  /** Defaults to a bank icon. */
  avatar?: ReactNode;
  accessibilityLabelPrefix?: string;
}

/** The source or the destination of a transaction. */
export function AccountCard({
  title,
  subtitle,
  accountNumbers,
  avatar = <Avatar icon="bank" size="large" shape="rectangle" />,
  accessibilityLabelPrefix,
}: AccountCardProps) {
  const { isAccessibleFontScale } = useTextScaleSettings();
  const lines = isAccessibleFontScale ? undefined : 1;
  const number = accountNumbers && <Text variant="body+">{accountNumbers}</Text>;
  return (
    <Box
      accessible
      accessibilityLabel={[accessibilityLabelPrefix, title, subtitle, accountNumbers]
        .filter(Boolean)
        .join(', ')}
      flexDirection="row"
      alignItems="center"
      gap="300"
      padding="300"
      paddingRight="400"
      borderRadius="rounded-md"
      backgroundColor="surface-sunken"
    >
      {avatar}
      <Box flex={1}>
        <Text variant="body+" numberOfLines={lines}>
          {title}
        </Text>
        {subtitle && (
          <Text variant="bodySmall" color="text-secondary" numberOfLines={lines}>
            {subtitle}
          </Text>
        )}
        {/* With large texts there is no room for the number beside them. */}
        {isAccessibleFontScale && number}
      </Box>
      {!isAccessibleFontScale && number}
    </Box>
  );
}
