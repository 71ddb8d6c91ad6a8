const activity = (selected: unknown) => (selected ? 'active' : 'inactive');
const option = 'Component.Option.filterOption';
const item = 'Component.Item.filterItem';
const tabItem = 'Component.TabItem';
const barButton = 'Component.BarButton';

/** Automated tests of other apps find the kit's elements by these. */
export const TestID = {
  FilterListScreen: {
    screen: 'Screen.FilterListScreen.screen',
    doneButton: 'Screen.FilterListScreen.doneButton',
  },
  FilterEditScreen: { screen: 'Screen.FilterEditScreen.screen' },
  SortOptionPickerScreen: {
    screen: 'Screen.SortOptionPickerScreen.screen',
    cancel: 'Screen.SortOptionPickerScreen.cancel',
  },
  Option: {
    id: option,
    formatter: (label: string, selected: unknown) => `${option}.${label}.${activity(selected)}`,
    selectedOptionFormatter: (selected: unknown) => `${option}.${activity(selected)}`,
  },
  Item: { id: item, formatter: (name: unknown) => `${item}.${name}` },
  TabItem: {
    id: tabItem,
    formatter: (first: unknown, second: unknown) => `${tabItem}.${first}.${second}`,
  },
  BarButton: { id: barButton, formatter: (name: unknown) => `${barButton}.${name}` },
};
