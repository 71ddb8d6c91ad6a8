import {
  Box,
  GoToBar,
  Option,
  type OptionItem,
  OptionList,
  TabBar,
  type TabItem,
  Text,
} from '@ledgora/design-kit';
import { useState } from 'react';
import { nothing, Sample } from '../Sample';

const options: OptionItem[] = [
  { value: 'fees', label: 'Fees', caption: 'Monthly and for wires' },
  {
    value: 'transfers',
    label: 'Transfers',
    options: [
      { value: 'ach', label: 'ACH' },
      { value: 'wire', label: 'Wire' },
    ],
  },
  { value: 'checks', label: 'Checks', disabled: true },
];
const tabs: TabItem[] = [
  { id: 'all', title: 'All' },
  { id: 'open', title: 'Open', count: 12, countBadgeType: 'alert' },
  { id: 'paid', title: 'Paid', count: 1204 },
  { id: 'drafts', title: 'Drafts', icon: 'edit', count: 0, countBadgeType: 'new' },
  { id: 'late', title: 'Late', count: 3, countBadgeType: 'new' },
  { id: 'archive', title: 'Archive' },
];

export function OptionsSection() {
  const [tab, setTab] = useState('open');
  const [one, setOne] = useState(['fees']);
  const [many, setMany] = useState(['wire']);
  const [pressed, setPressed] = useState(0);
  const bar = { tabItems: tabs, selectedTab: tab, onTabPress: ({ id }: TabItem) => setTab(id) };
  return (
    <Box gap="600">
      <Sample name="tabs">
        <Box marginHorizontal={-16}>
          <TabBar {...bar} accessibilityLabel="Square" scrollToSelectedTab />
          <TabBar {...bar} accessibilityLabel="Rounded" tabEdgeStyle="rounded" />
          <TabBar {...bar} accessibilityLabel="Underlined" tabEdgeStyle="underline" />
          <Box backgroundColor="bg-surface-inverse">
            <TabBar {...bar} accessibilityLabel="Dark" tabEdgeStyle="rounded" darkTabs />
          </Box>
        </Box>
      </Sample>
      <Sample name="one choice">
        <OptionList
          options={options.slice(0, 1).concat(options.slice(2))}
          selected={one}
          onChange={setOne}
        />
      </Sample>
      <Sample name="several choices, some in a group">
        <OptionList allowMultiple options={options} selected={many} onChange={setMany} />
      </Sample>
      <Sample name="options that lead further">
        <Option
          value="currency"
          label="Currency"
          caption="US dollars"
          icon={{ type: 'bank' }}
          onPress={nothing}
          showChevron
          onChevronPress={nothing}
        />
        <Option
          value="countries"
          label="Countries"
          disabled
          allowMultiple
          visualSelectionState
          onPress={nothing}
          showChevron
          onChevronPress={nothing}
        />
      </Sample>
      <Sample name="the way to a search">
        <GoToBar onPress={() => setPressed(pressed + 1)} />
        <GoToBar
          placeholder="Find a payment"
          accessibilityLabel="Find a payment"
          onPress={() => setPressed(pressed + 1)}
        />
        <Text variant="bodySmall">Pressed: {pressed}</Text>
      </Sample>
    </Box>
  );
}
OptionsSection.title = 'Options';
