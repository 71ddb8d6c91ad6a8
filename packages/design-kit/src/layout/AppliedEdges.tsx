import { createContext, type ReactNode, useContext, useMemo } from 'react';
import type { EdgeInsets } from 'react-native-safe-area-context';

export type Edge = keyof EdgeInsets;

const AppliedEdgesContext = createContext<readonly Edge[]>([]);

/** The edges of which something further out keeps clear already. */
export const useAppliedEdges = () => useContext(AppliedEdgesContext);

/** Declares edges that need no more room inside. */
export function AppliedEdges({
  edges,
  children,
}: {
  edges: readonly Edge[];
  children?: ReactNode;
}) {
  const above = useAppliedEdges();
  const applied = useMemo(() => [...above, ...edges], [above, edges]);
  return <AppliedEdgesContext value={applied}>{children}</AppliedEdgesContext>;
}
