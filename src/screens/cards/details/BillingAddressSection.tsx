import { Box, Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import type { GetCardHolderDetailsQuery } from '#api';
import { formatBillingAddress } from './formatBillingAddress';
import { billingAddressStrings } from './strings';

type Business = NonNullable<GetCardHolderDetailsQuery['business']>;
type Card = NonNullable<NonNullable<Business['userCardHolder']>['bankingCard']>;

/** The billing address, which online shops ask for together with the card number. */
export function BillingAddressSection({ cardHolder }: { cardHolder?: Card['cardHolder'] }) {
  const [i18n] = useI18n(billingAddressStrings);
  if (!cardHolder?.billingAddress) return null;
  const { billingAddress, name, phone } = cardHolder;
  return (
    <Box padding="400" gap="400">
      <Fact label={i18n.translate('owner')} value={name} />
      {!!phone && <Fact label={i18n.translate('phoneNumber')} value={phone} />}
      <Fact label={i18n.translate('billingAddress')} value={formatBillingAddress(billingAddress)} />
    </Box>
  );
}

const Fact = ({ label, value }: { label: string; value?: string | null }) => (
  <Box gap="200">
    <Text variant="body" color="text-secondary">
      {label}
    </Text>
    <Text variant="body+">{value}</Text>
  </Box>
);
