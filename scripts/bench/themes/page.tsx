import { createBox, createText, ThemeProvider, valtrioTheme } from '@ledgora/design-tokens';
import type { ReactNode } from 'react';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { Text as PlainText, StyleSheet, View } from 'react-native';

type Theme = typeof valtrioTheme;
const Box = createBox<Theme>();
const Text = createText<Theme>();
const { colors, spacing, borderRadii, textVariants } = valtrioTheme;

const ThemedRow = ({ index }: { index: number }) => (
  <Box
    flexDirection="row"
    alignItems="center"
    gap="300"
    paddingHorizontal="400"
    paddingVertical="200"
  >
    <Box width={44} height={44} borderRadius="rounded-sm" backgroundColor="surface-sunken" />
    <Box flex={1} gap="050">
      <Text variant="body+">Payment {index}</Text>
      <Text variant="bodySmall" color="text-secondary">
        Yesterday
      </Text>
    </Box>
    <Text variant="body">$12.00</Text>
  </Box>
);

const plain = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing['300'],
    paddingHorizontal: spacing['400'],
    paddingVertical: spacing['200'],
  },
  picture: {
    width: 44,
    height: 44,
    borderRadius: borderRadii['rounded-sm'],
    backgroundColor: colors['surface-sunken'],
  },
  texts: { flex: 1, gap: spacing['050'] },
  name: { ...textVariants['body+'], color: colors.text },
  day: { ...textVariants.bodySmall, color: colors['text-secondary'] },
  amount: { ...textVariants.body, color: colors.text },
});
const PlainRow = ({ index }: { index: number }) => (
  <View style={plain.row}>
    <View style={plain.picture} />
    <View style={plain.texts}>
      <PlainText style={plain.name}>Payment {index}</PlainText>
      <PlainText style={plain.day}>Yesterday</PlainText>
    </View>
    <PlainText style={plain.amount}>$12.00</PlainText>
  </View>
);

const rows = Array.from({ length: 500 }, (_, index) => index);
const lists: Record<string, ReactNode> = {
  themed: rows.map((index) => <ThemedRow key={index} index={index} />),
  plain: rows.map((index) => <PlainRow key={index} index={index} />),
};

/** Milliseconds until 500 rows are drawn and laid out. */
function mount(kind: string) {
  const place = document.body.appendChild(document.createElement('div'));
  const root = createRoot(place);
  const start = performance.now();
  flushSync(() => root.render(<ThemeProvider theme={valtrioTheme}>{lists[kind]}</ThemeProvider>));
  place.getBoundingClientRect();
  const took = performance.now() - start;
  root.unmount();
  place.remove();
  return took;
}
Object.assign(globalThis, { mount });
