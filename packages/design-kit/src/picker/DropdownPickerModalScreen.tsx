import { useI18n } from '@ledgora/i18n';
import { type ComponentType, useLayoutEffect, useMemo, useState } from 'react';
import { Box } from '../box';
import { Cell } from '../cell';
import { Divider } from '../layout/Divider';
import { useSafeAreaInsets } from '../layout/safeArea';
import { useKeyboardOffset } from '../layout/useKeyboardOffset';
import { List } from '../list';
import { HeaderButton } from '../screen';
import { SearchBar } from '../search-bar';
import { Text } from '../text';
import { getPlainItems, type PickerItem } from './items';
import { isHeader, mapSections, type PickerRow } from './search';
import { dropdownPickerModalStrings } from './strings';
import type { DropdownPickerModalParams } from './useDropdownPickerModal';

interface ScreenProps {
  navigation: { goBack(): void; setOptions(options: object): void };
  route: { params: DropdownPickerModalParams };
}

const RowDivider = () => <Divider />;

/** The screen on which the user searches and chooses one of many items. */
export function DropdownPickerModalScreen({ navigation, route }: ScreenProps) {
  const [i18n] = useI18n(dropdownPickerModalStrings);
  const { dropdownLabel, ...picker } = route.params;
  useLayoutEffect(() => {
    const back = i18n.translate('Header.ButtonBack');
    navigation.setOptions({
      title: dropdownLabel ?? i18n.translate('Header.DefaultTitle'),
      headerLeft: () => <HeaderButton icon="x" text={back} onPress={() => navigation.goBack()} />,
    });
  }, [navigation, i18n, dropdownLabel]);
  return <DropdownPickerModal {...picker} dismiss={() => navigation.goBack()} />;
}

function DropdownPickerModal({
  items,
  sections,
  selected: initial,
  onChangeSelected,
  autofocusSearch = true,
  dismiss,
}: Omit<DropdownPickerModalParams, 'dropdownLabel'> & { dismiss(): void }) {
  const [i18n] = useI18n(dropdownPickerModalStrings);
  const [query, setQuery] = useState('');
  const [selected, setSelected] = useState(() =>
    // Finds the list's own item, since the caller may have passed a copy.
    getPlainItems(items, sections).find(({ value }) => value === initial?.value),
  );
  const rows = useMemo(
    () => mapSections({ items, sections, query, selected }),
    [items, sections, query, selected],
  );
  const headers = useMemo(
    () => rows.flatMap((row, index) => (isHeader(row) ? [index] : [])),
    [rows],
  );
  const covered = Math.max(useKeyboardOffset(), useSafeAreaInsets().bottom);

  const selectItem = (item: PickerItem) => {
    setSelected(item);
    onChangeSelected(item);
    dismiss();
  };
  const renderRow = (row: PickerRow) =>
    isHeader(row) ? (
      // The title's own colour is translucent, so the rows that scroll below would show through.
      <Box backgroundColor="bg">
        <Box backgroundColor="bg-surface-secondary" paddingHorizontal="400" paddingVertical="200">
          <Text variant="heading-xs" accessibilityRole="header">
            {row.title.toUpperCase()}
          </Text>
        </Box>
      </Box>
    ) : (
      <Cell
        accessibilityLabel={row.label}
        checkbox={{
          type: 'single-select',
          checked: row === selected,
          onChange: () => selectItem(row),
        }}
      >
        <Cell.Labels>{row.label}</Cell.Labels>
      </Cell>
    );

  return (
    <Box flex={1} backgroundColor="bg-surface">
      <SearchBar
        query={query}
        setQuery={setQuery}
        placeholder={i18n.translate('Search.Placeholder')}
        autofocusSearch={autofocusSearch}
        showCancel
      />
      <List
        data={rows}
        extraData={selected}
        // An item may be in two sections, for example also among the recent ones.
        keyExtractor={(row, index) => `${index} ${isHeader(row) ? row.title : row.value}`}
        getItemType={(row) => (isHeader(row) ? 'header' : 'item')}
        renderItem={({ item }) => renderRow(item)}
        estimatedItemSize={60}
        ItemSeparatorComponent={RowDivider}
        stickyHeaderIndices={headers}
        keyboardDismissMode="on-drag"
        keyboardShouldPersistTaps="always"
        shadow
        contentContainerStyle={{ paddingBottom: covered }}
      />
    </Box>
  );
}

interface Declaration {
  name: 'DropdownPickerModal';
  component: typeof DropdownPickerModalScreen;
  options: { presentation: 'modal' };
}

/** The screen that dropdown pickers open. Every stack that contains one has to include it. */
export function AurelinScreens(stack: { Screen: unknown }) {
  const Screen = stack.Screen as ComponentType<Declaration>;
  return (
    <Screen
      name="DropdownPickerModal"
      component={DropdownPickerModalScreen}
      options={{ presentation: 'modal' }}
    />
  );
}
