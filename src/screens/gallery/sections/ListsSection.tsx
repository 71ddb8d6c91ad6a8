import {
  BannerListItemProvider,
  Box,
  Card,
  DividedItems,
  DraggableList,
  Icon,
  List,
  ListItem,
  ListSectionHeader,
  SectionList,
  Stepper,
  Switch,
  Text,
  useStepper,
} from '@ledgora/design-kit';
import { useState } from 'react';
import { nothing, Sample } from '../Sample';

const places = ['start', 'middle', 'end'] as const;
const picture = {
  uri: `data:image/svg+xml,${encodeURIComponent(
    '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 4 4"><path fill="#8fd3b6" d="M0 0h4v4H0z"/><circle cx="2" cy="2" r="1" fill="#12312b"/></svg>',
  )}`,
};

export function ListsSection() {
  return (
    <Box gap="600">
      <Sample name="list items">
        <ListItem onPress={nothing}>
          <ListItem.Image source={picture} />
          <ListItem.Content>
            <ListItem.Title title="Lindqvist & Söhne Kaffeerösterei Hamburg">
              <Text variant="body-md">$1,200.00</Text>
            </ListItem.Title>
            <ListItem.Summary
              text={['Paid by ', { text: 'wire', tags: ['b'] }, ' to an account that ends in 0917']}
            />
            <ListItem.StatusRow
              badges={[
                { type: 'success', text: 'Paid' },
                { type: 'neutral', text: 'Receipt' },
              ]}
              icons={['lock', 'copy']}
            />
          </ListItem.Content>
        </ListItem>
      </Sample>
      <Cards />
      <Sample name="lines between items">
        <Box>
          <ListSectionHeader title="Cards" />
          <DividedItems dividersAffectContentHeight={false}>
            <Line key="a" text="Everyday" />
            <Line key="b" text="Travel" />
            <Line key="c" text="Online only" />
          </DividedItems>
        </Box>
      </Sample>
      <Switches />
      <Order />
      <Sections />
      <Notices />
    </Box>
  );
}
ListsSection.title = 'Lists';

const Line = ({ text }: { text: string }) => (
  <Text variant="body-md" padding="400">
    {text}
  </Text>
);

const Cards = () => (
  <Sample name="cards, alone and piled up">
    <Card type="filled" onPress={nothing}>
      <Line text="Filled, to be pressed" />
    </Card>
    <Card type="outlined">
      <Line text="Outlined" />
    </Card>
    <Box>
      {places.map((place) => (
        <Card key={place} type="outlined" positionInList={place} onPress={nothing}>
          <Line text={place} />
          {place !== 'end' && <Card.Divider />}
        </Card>
      ))}
    </Box>
  </Sample>
);

function Switches() {
  const [isOn, setOn] = useState(true);
  const copies = useStepper({ initial: 1, min: 1, max: 5 });
  return (
    <Sample name="switches and a stepper">
      <Box flexDirection="row" flexWrap="wrap" alignItems="center" gap="600">
        <Switch checked={isOn} action={setOn} accessibilityLabel="Receipts" />
        <Switch checked={!isOn} action={() => setOn(!isOn)} accessibilityLabel="No receipts" />
        <Switch checked disabled accessibilityLabel="Always on" />
        <Switch checked={false} disabled accessibilityLabel="Always off" />
        <Stepper {...copies} />
      </Box>
    </Sample>
  );
}

const stops = ['Everyday account', 'Savings for taxes', 'Payroll', 'Rent and insurance'];

function Order() {
  const [accounts, setAccounts] = useState(stops);
  return (
    <Sample name="rows in an order of one's own">
      <Box backgroundColor="bg-surface">
        <DraggableList
          data={accounts}
          onChange={setAccounts}
          keyExtractor={String}
          getLabel={String}
          renderItem={(name) => (
            <ListItem onPress={nothing}>
              <ListItem.Content>
                <ListItem.Title title={name} />
                {name === 'Payroll' && <ListItem.Summary text={['Every second Friday']} />}
              </ListItem.Content>
            </ListItem>
          )}
        />
      </Box>
    </Sample>
  );
}

const days = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday'];
const notice = {
  kind: 'notice',
  data: { type: 'warning', title: 'A day without books', body: 'Banks are <b>closed</b>.' },
};

/** The provider renders the notice, the list the other rows. */
const Notices = () => (
  <Sample name="a banner among the rows of a list">
    <BannerListItemProvider type="notice">
      <Box height={260}>
        <List
          data={[...days.slice(0, 2), notice, ...days.slice(2)]}
          renderItem={({ item }) => <Line text={String(item)} />}
        />
      </Box>
    </BannerListItemProvider>
  </Sample>
);

function Sections() {
  const [isLoading, setLoading] = useState(false);
  const [count, setCount] = useState(4);
  return (
    <Sample name="a list in sections">
      <Box height={260}>
        <SectionList
          sections={[
            { title: 'This week', data: ['Harbor Roasters', 'Pier 9 Rent'] },
            { title: 'Earlier', data: Array.from({ length: count }, (_, i) => `Payment ${i + 1}`) },
          ]}
          renderItem={({ item }) => (
            <ListItem onPress={nothing}>
              <ListItem.Title title={item} />
            </ListItem>
          )}
          renderSectionHeader={({ section }) => <ListSectionHeader title={section.title} />}
          renderFooter={() => (
            <Box padding="400" alignItems="center">
              <Icon type="check" />
            </Box>
          )}
          showItemDividers
          insetDividersMargin="400"
          showSectionDividers
          loadingMore={isLoading}
          onRefresh={() => setCount(4)}
          onEndReached={() => {
            if (isLoading || count > 10) return;
            setLoading(true);
            setTimeout(() => {
              setLoading(false);
              setCount(count + 4);
            }, 1500);
          }}
        />
      </Box>
    </Sample>
  );
}
