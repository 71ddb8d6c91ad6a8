import {
  type ComponentType,
  createContext,
  type ReactElement,
  type ReactNode,
  useContext,
  useMemo,
} from 'react';
import { SafeAreaBox, sideEdges } from '../layout/safeArea';

export interface ListItemKind<Data = any, Props extends object = any> {
  Component: ComponentType<Props>;
  /** Lets the row reach under the phone's bars. */
  optOutOfSafeArea?: boolean;
  getType(props: Props): string;
  /** The row's height before it has been drawn. The kit's own list measures and asks for none. */
  getSize(props: Props): number;
  createPropsFromData(data: Data): Props;
}

/** A row that a provider above the list draws: the one whose `type` is this row's kind. */
export interface RowOfKind<Data = unknown> {
  kind: string;
  data: Data;
}

const noKinds: Readonly<Record<string, ListItemKind>> = {};
const KindsContext = createContext(noKinds);

/** The kinds of row that lists below may be given by their type, with how each is drawn. */
export const useListItemKinds = () => useContext(KindsContext);

/** Makes a provider under which lists can show rows of one more kind. */
export function createListItemProvider<Data, Props extends object>(
  kind: ListItemKind<Data, Props>,
) {
  return function ListItemProvider({ type, children }: { type: string; children?: ReactNode }) {
    const above = useListItemKinds();
    const kinds = useMemo(() => ({ ...above, [type]: kind }), [above, type]);
    return <KindsContext value={kinds}>{children}</KindsContext>;
  };
}

interface Drawing<Item> {
  renderItem(row: { item: Item; index: number }): ReactElement | null;
  getItemType?: (item: Item, index: number) => string;
}

/** Draws rows of the known kinds, and leaves all others to the list's owner. */
export function useRowsOfKinds<Item>({ renderItem, getItemType }: Drawing<Item>): Drawing<Item> {
  const kinds = useListItemKinds();
  if (kinds === noKinds) return { renderItem, getItemType };
  const find = (item: Item) => {
    const { kind = '', data } = (item ?? {}) as Partial<RowOfKind>;
    const known = kinds[kind];
    return known && { known, props: known.createPropsFromData(data) };
  };
  return {
    renderItem(row) {
      const { known, props } = find(row.item) ?? {};
      if (!known) return renderItem(row);
      const drawn = <known.Component {...props} />;
      return known.optOutOfSafeArea ? drawn : <SafeAreaBox edges={sideEdges}>{drawn}</SafeAreaBox>;
    },
    getItemType(item, index) {
      const { known, props } = find(item) ?? {};
      return known ? known.getType(props) : (getItemType?.(item, index) ?? '');
    },
  };
}
