import { Text } from '@ledgora/design-kit';

interface RecipientTitleProps {
  name: string;
  nickname?: string | null;
}

export const RecipientTitle = ({ name, nickname }: RecipientTitleProps) => (
  // Company names can be long.
  <Text variant="body+" numberOfLines={3}>
    {name}
    {nickname && <Text variant="body" color="text-secondary">{` · ${nickname}`}</Text>}
  </Text>
);
