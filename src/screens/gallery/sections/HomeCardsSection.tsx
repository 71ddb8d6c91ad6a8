import {
  Badge,
  Box,
  CollectionListItem,
  ContactListItem,
  HomeCard,
  Icon,
  Illustration,
  LineItem,
  OrderListItem,
  Text,
} from '@ledgora/design-kit';
import Svg, { Path } from 'react-native-svg';
import { nothing, Sample } from '../Sample';

const picture = {
  uri: `data:image/svg+xml,${encodeURIComponent(
    '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 4"><path fill="#8fd3b6" d="M0 0h9v4H0z"/><path fill="#12312b" d="m1 4 2-3 2 3 1-1 1 1z"/></svg>',
  )}`,
};
const Hills = ({ width, height }: { width?: number; height?: number }) => (
  <Svg viewBox="0 0 6 4" width={width} height={height}>
    <Path d="m0 4 2-3 2 3 1-1 1 1z" fill="#0a7d5a" />
  </Svg>
);
const Line = ({ text }: { text: string }) => (
  <Text variant="body-md" paddingHorizontal="400">
    {text}
  </Text>
);

export const HomeCardsSection = () => (
  <Box gap="600">
    <Sample name="cards of a home page">
      <HomeCard
        title="Sales this week"
        subtitle="Until yesterday"
        action={{ label: 'See all', onPress: nothing }}
      >
        <HomeCard.Section>
          <Line text="The first section has no line above it" />
        </HomeCard.Section>
        <HomeCard.Section
          title="By store"
          action={{
            icon: { type: 'menu' },
            accessibilityLabel: 'More',
            menu: { items: [{ title: 'Rename', onPress: nothing }] },
          }}
        >
          <Line text="Pier 9" />
          <Line text="Old Town" />
        </HomeCard.Section>
        <HomeCard.Footer
          primaryAction={{ label: 'Open report', onPress: nothing }}
          secondaryAction={{ label: 'Hide', color: 'text-critical', onPress: nothing }}
        />
      </HomeCard>
      <HomeCard title="With a picture" image={{ source: picture }}>
        <HomeCard.Section title="No card stands alone">
          <Line text="And one that can't be loaded shows none." />
        </HomeCard.Section>
      </HomeCard>
      <HomeCard
        title="With a drawing"
        illustration={{ source: Hills }}
        image={{ source: { uri: 'data:image/png,' } }}
        action={{ icon: { type: 'x' }, accessibilityLabel: 'Dismiss', onPress: nothing }}
      />
    </Sample>
    <Sample name="drawings">
      <Box backgroundColor="bg-surface-secondary">
        <Illustration source={picture.uri} width="stretch" height={60} />
      </Box>
      <Illustration source={picture.uri} />
    </Sample>
    <Sample name="things that were ordered">
      <LineItem
        image={picture}
        title="Espresso blend, 1 kg"
        badgeCount={1500}
        detailLines={[
          { text: 'Whole beans', variation: 'text-secondary' },
          { text: '2 are missing', variation: 'text-critical' },
        ]}
      />
      <LineItem image={{}} title="Without a picture" badgeCount={7} detailLines={[]} />
    </Sample>
    <Sample name="collections, orders and customers">
      <CollectionListItem
        primaryText="Summer"
        secondaryText="12 products"
        accessibilitySecondaryText="12 products"
        image={picture}
        onPress={nothing}
      />
      <OrderListItem
        secondaryText="Today"
        primaryText="#1042 Lindqvist & Söhne Kaffeerösterei"
        priceText="$1,204.50"
        companyText="Harbor Coffee"
        badgeList={[<Badge key="paid" type="success" text="Paid" />]}
        iconsList={[<Icon key="note" type="edit" color="icon-secondary" />]}
        summary={['3 items, ', { text: 'pickup', tags: ['b'] }]}
        onPress={nothing}
      />
      <ContactListItem
        firstName="Ann"
        lastName="Lee"
        location="Portland, OR"
        numberOfOrders={3}
        amountSpent="1,204.50"
        exceptions={[
          { icon: 'alert-circle', label: 'Disputed a payment', color: 'text-critical' },
          { icon: 'edit', label: 'Has a note' },
        ]}
        onPress={nothing}
      />
    </Sample>
  </Box>
);
HomeCardsSection.title = 'Home cards';
