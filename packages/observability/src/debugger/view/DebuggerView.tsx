import { useSignalValue } from '@ledgora/platform';
import { LegendList } from '@legendapp/list/react-native';
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { debugStore } from '../debugStore';
import { BottomBar, FilterBar, SearchBar } from './bars';
import { colors } from './colors';
import { DebuggerItem } from './DebuggerItem';
import { DebugPill } from './DebugPill';
import { selectEvents } from './selectEvents';

/** The in-app debugger: a pill above the app that opens the list of recorded events. */
export function DebuggerView() {
  const [isVisible, setIsVisible] = useState(false);
  const [isExpanded, setIsExpanded] = useState(true);
  const [position, setPosition] = useState<'top' | 'bottom'>('bottom');
  const [selectedType, setSelectedType] = useState<string>();
  const [searchQuery, setSearchQuery] = useState('');
  const insets = useSafeAreaInsets();

  if (!isVisible) return <DebugPill onPress={() => setIsVisible(true)} />;
  return (
    <View
      style={[
        styles.panel,
        { [position]: 0, height: isExpanded ? '60%' : '40%' },
        position === 'top' ? { paddingTop: insets.top } : { paddingBottom: insets.bottom },
      ]}
    >
      <SearchBar searchQuery={searchQuery} setSearchQuery={setSearchQuery} />
      <Events
        selectedType={selectedType}
        setSelectedType={setSelectedType}
        searchQuery={searchQuery}
      />
      <BottomBar
        isExpanded={isExpanded}
        setIsExpanded={setIsExpanded}
        setIsVisible={setIsVisible}
        position={position}
        onTogglePosition={() => setPosition(position === 'top' ? 'bottom' : 'top')}
        onClear={debugStore.clearEvents}
      />
    </View>
  );
}

interface EventsProps {
  selectedType: string | undefined;
  setSelectedType: (type: string | undefined) => void;
  searchQuery: string;
}

/** A component of its own, so that new events only render this part, and only while it is open. */
function Events({ selectedType, setSelectedType, searchQuery }: EventsProps) {
  const events = useSignalValue(debugStore.events);
  const eventTypes = useMemo(() => [...new Set(events.map(({ type }) => type))], [events]);
  const shown = useMemo(
    () => selectEvents(events, selectedType, searchQuery),
    [events, selectedType, searchQuery],
  );
  return (
    <>
      <FilterBar
        selectedType={selectedType}
        setSelectedType={setSelectedType}
        eventTypes={eventTypes}
      />
      <LegendList
        style={{ flex: 1 }}
        data={shown}
        recycleItems
        estimatedItemSize={42}
        keyExtractor={({ id }) => id}
        renderItem={({ item, index }) => <DebuggerItem event={item} index={index} />}
      />
    </>
  );
}

const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    left: 0,
    right: 0,
    backgroundColor: colors.ground,
    borderBottomWidth: 1,
    borderBottomColor: colors.line,
  },
});
