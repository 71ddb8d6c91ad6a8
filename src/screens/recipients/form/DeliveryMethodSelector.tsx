import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Card } from '#components/card';
import { Icon } from '#components/icons';
import { ListItem, ListProvider } from '#components/list';
import { CurrencyCode, TransferDeliveryMethodKind } from '#core/schema';
import { recipientFormStrings } from '../strings';
import { useFeeText } from '../useFeeText';

/** The bank's fee for each transfer, in dollars. */
const options = {
  [TransferDeliveryMethodKind.UsAch]: { title: 'achDeliveryMethod', fee: '0' },
  [TransferDeliveryMethodKind.UsDomesticWire]: { title: 'wireDeliveryMethod', fee: '10' },
} as const;
type OfferedMethod = keyof typeof options;

interface DeliveryMethodSelectorProps {
  selectedMethod: TransferDeliveryMethodKind;
  /** The methods, in the order in which they are shown. */
  availableMethods: readonly TransferDeliveryMethodKind[];
  disabled?: boolean;
  onSelect: (kind: TransferDeliveryMethodKind) => void;
  trackingName?: string;
}

export function DeliveryMethodSelector({
  selectedMethod,
  availableMethods,
  disabled = false,
  onSelect,
  trackingName = 'AddRecipientDeliveryMethodRow',
}: DeliveryMethodSelectorProps) {
  const [i18n] = useI18n(recipientFormStrings);
  const feeText = useFeeText();
  const kinds = availableMethods.filter((kind): kind is OfferedMethod => kind in options);
  const selected = kinds.find((kind) => kind === selectedMethod) ?? kinds[0];
  if (kinds.length === 0) return null;

  return (
    <Card variant={disabled ? 'flat' : 'fill'}>
      <Box paddingVertical="200">
        <ListProvider>
          {kinds.map((kind) => {
            const title = i18n.translate(options[kind].title);
            const fee = feeText({ amount: options[kind].fee, currencyCode: CurrencyCode.Usd });
            const description = i18n.translate('deliveryMethodDescription', { fee });
            return (
              <ListItem
                key={kind}
                accessibilityLabel={`${title}, ${description}`}
                accessibilityState={{ selected: kind === selected }}
                disabled={disabled}
                trackingContext={{ trackingName, componentValue: kind }}
                onPress={() => onSelect(kind)}
              >
                <ListItem.Content>
                  <ListItem.Title title={title} />
                  <ListItem.Summary text={description} />
                </ListItem.Content>
                {kind === selected && (
                  <ListItem.Trailing>
                    <Icon
                      type="check"
                      color={disabled ? 'icon-disabled' : 'icon-brand'}
                      fontScaling={false}
                    />
                  </ListItem.Trailing>
                )}
              </ListItem>
            );
          })}
        </ListProvider>
      </Box>
    </Card>
  );
}
