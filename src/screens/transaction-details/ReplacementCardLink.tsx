import { Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Icon } from '#components/icons';
import { ListItem } from '#components/list';
import { replacementCardLinkStrings } from './strings';

interface ReplacementCardLinkProps {
  card: { id: string; last4: string };
  onPress: (cardId: string) => void;
}

export function ReplacementCardLink({ card: { id, last4 }, onPress }: ReplacementCardLinkProps) {
  const [i18n] = useI18n(replacementCardLinkStrings);
  return (
    <ListItem
      hideDivider
      accessibilityLabel={i18n.translate('viewReplacementVirtualCardAccessibility', { last4 })}
      trackingName="TransactionDetailsReplacementCardRow"
      onPress={() => onPress(id)}
    >
      <ListItem.Content>
        <ListItem.Title title={i18n.translate('viewReplacementVirtualCard')} />
      </ListItem.Content>
      <ListItem.Trailing>
        <Text variant="body+">{`····${last4}`}</Text>
        <Icon type="chevron-right" color="icon-disabled" />
      </ListItem.Trailing>
    </ListItem>
  );
}
