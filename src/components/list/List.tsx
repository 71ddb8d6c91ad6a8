import { List as KitList, type ListProps as KitListProps } from '@ledgora/design-kit';
import { type ColorKey, useValtrioTheme } from '@ledgora/design-tokens';
import { useMemo } from 'react';
import { ListProvider, ListRowProvider } from './rowContexts';

export interface ListProps<Item> extends Omit<KitListProps<Item>, 'data'> {
  data?: readonly Item[];
  backgroundColor?: ColorKey;
  contentBackgroundColor?: ColorKey;
}

const nothing: readonly never[] = [];

/** The kit's `List`, which also numbers its rows for their dividers, and scrolls within sheets. */
export function List<Item>({
  data = nothing,
  extraData,
  renderItem,
  backgroundColor,
  contentBackgroundColor,
  style,
  contentContainerStyle,
  ...list
}: ListProps<Item>) {
  const { colors } = useValtrioTheme();
  const count = data.length;
  // When rows are added, the row that was the last needs a divider.
  const redrawnWith = useMemo(() => ({ count, extraData }), [count, extraData]);
  const ground = (key?: ColorKey) => key && { backgroundColor: colors[key] };
  return (
    <ListProvider indexChildren={false}>
      <KitList<Item>
        {...list}
        data={data}
        extraData={redrawnWith}
        style={[ground(backgroundColor), style]}
        contentContainerStyle={[ground(contentBackgroundColor), contentContainerStyle]}
        renderItem={(row) => (
          <ListRowProvider count={count} index={row.index}>
            {renderItem(row)}
          </ListRowProvider>
        )}
      />
    </ListProvider>
  );
}
