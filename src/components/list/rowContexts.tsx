import { useSignalValue } from '@ledgora/platform';
import {
  Children,
  createContext,
  Fragment,
  isValidElement,
  type PropsWithChildren,
  type ReactNode,
  useContext,
  useEffect,
  useMemo,
  useState,
} from 'react';
import {
  ListCoordinator,
  NEXT_ROW_ACTIVE,
  PREVIOUS_ROW_ACTIVE,
  ROW_ACTIVE,
} from './listCoordinator';

const CoordinatorContext = createContext<ListCoordinator | undefined>(undefined);
const RowContext = createContext<{ index: number; count: number } | undefined>(undefined);

/**
 * One list. Its children are numbered as its rows, unless `indexChildren` is false and the list
 * numbers them itself.
 */
export function ListProvider({
  children,
  indexChildren = true,
}: PropsWithChildren<{ indexChildren?: boolean }>) {
  const [coordinator] = useState(() => new ListCoordinator());
  return (
    <CoordinatorContext value={coordinator}>
      {indexChildren ? <IndexedRows>{children}</IndexedRows> : children}
    </CoordinatorContext>
  );
}

function IndexedRows({ children }: PropsWithChildren) {
  const rows = rowsOf(children);
  return rows.map(({ key, row }, index) => (
    <ListRowProvider key={key ?? index} index={index} count={rows.length}>
      {row}
    </ListRowProvider>
  ));
}

/** The rows, including those inside fragments. */
function rowsOf(children: ReactNode, group = ''): { key?: string; row: ReactNode }[] {
  return Children.toArray(children).flatMap((row) => {
    if (!isValidElement<PropsWithChildren>(row)) return [{ row }];
    const key = group + row.key;
    return row.type === Fragment ? rowsOf(row.props.children, key) : [{ key, row }];
  });
}

export function ListRowProvider({
  children,
  count,
  index,
}: PropsWithChildren<{ count: number; index: number }>) {
  const row = useMemo(() => ({ count, index }), [count, index]);
  return <RowContext value={row}>{children}</RowContext>;
}

/** Hides the dividers around this row while it is pressed, swiped or otherwise active. */
export function useListInteractionReporter(type: string, active: boolean) {
  const coordinator = useContext(CoordinatorContext);
  const index = useContext(RowContext)?.index;
  useEffect(() => {
    if (!active || !coordinator || index === undefined) return;
    coordinator.setActiveInteraction(type, index);
    return () => coordinator.clearActiveInteraction(type, index);
  }, [type, active, coordinator, index]);
}

export function ListInteractionReporter({ type, active }: { type: string; active: boolean }) {
  useListInteractionReporter(type, active);
  return null;
}

/**
 * The position of the row, and whether its dividers are hidden because it or a neighbour is active.
 */
export function useListItemPresentation() {
  const coordinator = useContext(CoordinatorContext);
  const row = useContext(RowContext);
  const isKnown = !!coordinator && !!row;
  const active = isKnown ? coordinator.getActiveInteractionSignal(row.index) : undefined;
  const flags = useSignalValue(active) ?? 0;
  const isLast = isKnown && row.index === row.count - 1;
  return {
    isFirst: isKnown && row.index === 0,
    isLast,
    hideBottomDivider: isLast || (flags & (ROW_ACTIVE | NEXT_ROW_ACTIVE)) !== 0,
    hideTopDivider: (flags & (ROW_ACTIVE | PREVIOUS_ROW_ACTIVE)) !== 0,
  };
}
