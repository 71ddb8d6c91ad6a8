import { Box, Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Button } from '#components/button';
import { recipientsStrings } from './strings';

interface NoRecipientsProps {
  trackingName: string;
  onCreateRecipientPress: () => unknown;
}

export function NoRecipients({ trackingName, onCreateRecipientPress }: NoRecipientsProps) {
  const [i18n] = useI18n(recipientsStrings);
  const create = i18n.translate('createRecipient');
  return (
    <Box flexGrow={1} alignItems="center" justifyContent="center" padding="400" gap="400">
      <Text variant="body" color="text-secondary" textAlign="center">
        {i18n.translate('description')}
      </Text>
      <Button
        emphasis="tertiary"
        fullWidth={false}
        accessibilityLabel={create}
        trackingName={trackingName}
        onPress={onCreateRecipientPress}
      >
        {create}
      </Button>
    </Box>
  );
}
