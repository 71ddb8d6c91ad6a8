import { Pressable, ScrollView, StyleSheet, TextInput, View } from 'react-native';
import { colors } from './colors';
import { fontFamily, Text } from './Text';

interface SearchBarProps {
  searchQuery: string;
  setSearchQuery: (query: string) => void;
}

export const SearchBar = ({ searchQuery, setSearchQuery }: SearchBarProps) => (
  <View style={[styles.row, styles.search]}>
    <Text accessibilityRole="image" accessibilityLabel="Search">
      🔍
    </Text>
    <TextInput
      accessibilityLabel="Search events"
      style={styles.input}
      value={searchQuery}
      onChangeText={setSearchQuery}
      placeholder="Search events..."
      placeholderTextColor={colors.dimmed}
      autoCapitalize="none"
      autoCorrect={false}
    />
    {searchQuery !== '' && (
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Clear the search"
        hitSlop={12}
        onPress={() => setSearchQuery('')}
      >
        <Text>✕</Text>
      </Pressable>
    )}
  </View>
);

interface FilterBarProps {
  selectedType: string | undefined;
  setSelectedType: (type: string | undefined) => void;
  eventTypes: readonly string[];
}

export const FilterBar = ({ selectedType, setSelectedType, eventTypes }: FilterBarProps) => (
  <View style={styles.row}>
    <FilterButton
      label="all"
      isActive={selectedType === undefined}
      onPress={() => setSelectedType(undefined)}
    />
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={{ gap: 8 }}
    >
      {eventTypes.map((type) => (
        <FilterButton
          key={type}
          label={type}
          isActive={type === selectedType}
          onPress={() => setSelectedType(type)}
        />
      ))}
    </ScrollView>
  </View>
);

interface FilterButtonProps {
  label: string;
  isActive: boolean;
  onPress: () => void;
}

const FilterButton = ({ label, isActive, onPress }: FilterButtonProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityState={{ selected: isActive }}
    {...{ 'aria-current': isActive || undefined }}
    style={[styles.button, isActive && styles.activeButton]}
    onPress={onPress}
  >
    <Text style={isActive && styles.activeLabel}>{label}</Text>
  </Pressable>
);

interface BottomBarProps {
  isExpanded: boolean;
  setIsExpanded: (isExpanded: boolean) => void;
  setIsVisible: (isVisible: boolean) => void;
  position: 'top' | 'bottom';
  onTogglePosition: () => void;
  onClear: () => void;
}

export const BottomBar = ({
  isExpanded,
  setIsExpanded,
  setIsVisible,
  position,
  onTogglePosition,
  onClear,
}: BottomBarProps) => (
  <View style={styles.row}>
    <BottomBarButton label="Clear" onPress={onClear} />
    <View style={{ flex: 1 }} />
    <BottomBarButton
      label={position === 'bottom' ? '↑' : '↓'}
      accessibilityLabel={position === 'bottom' ? 'Move to the top' : 'Move to the bottom'}
      onPress={onTogglePosition}
    />
    <BottomBarButton
      label={isExpanded ? '[-] shrink' : '[+] expand'}
      onPress={() => setIsExpanded(!isExpanded)}
    />
    <BottomBarButton label="[x] hide" onPress={() => setIsVisible(false)} />
  </View>
);

interface BottomBarButtonProps {
  label: string;
  accessibilityLabel?: string;
  onPress: () => void;
}

const BottomBarButton = ({ label, ...press }: BottomBarButtonProps) => (
  <Pressable accessibilityRole="button" style={styles.button} {...press}>
    <Text>{label}</Text>
  </Pressable>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 8 },
  search: {
    margin: 8,
    marginBottom: 0,
    paddingVertical: 0,
    borderRadius: 8,
    backgroundColor: colors.opened,
  },
  input: { flex: 1, height: 40, fontFamily, fontSize: 12, color: colors.text },
  button: {
    paddingHorizontal: 10,
    paddingVertical: 8,
    borderRadius: 4,
    borderWidth: 1,
    borderColor: colors.line,
    backgroundColor: colors.opened,
  },
  activeButton: { backgroundColor: colors.selected, borderColor: colors.selectedLine },
  activeLabel: { color: 'white' },
});
