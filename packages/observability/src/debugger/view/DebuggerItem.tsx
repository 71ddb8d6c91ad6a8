import { useSignalValue } from '@ledgora/platform';
import { memo, useEffect, useMemo, useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { type DebuggerEvent, debugStore } from '../debugStore';
import { colors } from './colors';
import { dataTextOf } from './selectEvents';
import { Text } from './Text';

const COPIED_FOR_MS = 1500;

const timeOfDay = new Intl.DateTimeFormat('en-US', {
  hour: '2-digit',
  minute: '2-digit',
  second: '2-digit',
  hourCycle: 'h23',
});

/** One event. Tapping its line shows or hides the details. */
export const DebuggerItem = memo(function DebuggerItem({
  event,
  index,
}: {
  event: DebuggerEvent;
  index: number;
}) {
  const isExpanded = useSignalValue(useMemo(() => debugStore.isExpanded(event.id), [event.id]));
  const backgroundColor = index % 2 === 0 ? colors.ground : colors.groundOfOddRows;
  return (
    <View style={{ backgroundColor }}>
      <Pressable
        accessibilityRole="button"
        aria-expanded={isExpanded}
        style={[styles.header, isExpanded && styles.openedHeader]}
        onPress={() => debugStore.toggleExpanded(event.id)}
      >
        <Text style={styles.title} numberOfLines={isExpanded ? undefined : 1}>
          {event.title}
        </Text>
        <Text style={styles.dimmed}>{timeOfDay.format(event.timestamp)}</Text>
      </Pressable>
      {isExpanded && <ExpandedContent key={event.id} event={event} />}
    </View>
  );
});

function ExpandedContent({ event }: { event: DebuggerEvent }) {
  const [isCopied, setCopied] = useState(false);
  const isShown = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
      clearTimeout(timer.current);
    };
  }, []);

  async function copy() {
    if (!(await debugStore.copyEvent(event)) || !isShown.current) return;
    setCopied(true);
    clearTimeout(timer.current);
    timer.current = setTimeout(() => setCopied(false), COPIED_FOR_MS);
  }

  return (
    <View style={styles.content}>
      {!!event.description && <Text style={styles.description}>{event.description}</Text>}
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Copy event to clipboard"
        accessibilityHint="Copies the event as JSON to the clipboard"
        onPress={copy}
      >
        <Text>{dataTextOf(event)}</Text>
        <Text style={!isCopied && styles.dimmed}>
          {isCopied ? '✓ Copied to clipboard' : 'Tap to copy'}
        </Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', gap: 8, padding: 12 },
  openedHeader: {
    backgroundColor: colors.opened,
    borderLeftWidth: 4,
    borderLeftColor: colors.text,
  },
  title: { flex: 1 },
  dimmed: { color: colors.dimmed },
  content: { backgroundColor: colors.opened, padding: 12, gap: 8 },
  description: { paddingBottom: 8, borderBottomWidth: 1, borderBottomColor: colors.line },
});
