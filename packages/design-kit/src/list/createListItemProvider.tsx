import { type ComponentType, createContext, type ReactNode, useContext, useMemo } from 'react';

export interface ListItemKind<Data = any, Props extends object = any> {
  Component: ComponentType<Props>;
  /** Lets the row reach under the phone's bars. */
  optOutOfSafeArea?: boolean;
  getType(props: Props): string;
  /** The row's height before it has been drawn. */
  getSize(props: Props): number;
  createPropsFromData(data: Data): Props;
}

const KindsContext = createContext<Readonly<Record<string, ListItemKind>>>({});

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
