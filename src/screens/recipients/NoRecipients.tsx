import { useI18n } from '@ledgora/i18n';
import { EmptyStateWithAction } from '#components/empty-state';
import { recipientsStrings } from './strings';

interface NoRecipientsProps {
  trackingName: string;
  onCreateRecipientPress: () => unknown;
}

export function NoRecipients({ trackingName, onCreateRecipientPress }: NoRecipientsProps) {
  const [i18n] = useI18n(recipientsStrings);
  return (
    <EmptyStateWithAction
      description={i18n.translate('description')}
      action={i18n.translate('createRecipient')}
      trackingName={trackingName}
      onActionPress={onCreateRecipientPress}
    />
  );
}
