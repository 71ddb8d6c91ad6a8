import { createContext, type ReactNode, useContext, useMemo } from 'react';
import type { EdgeInsets } from 'react-native-safe-area-context';

export type Edge = keyof EdgeInsets;

const AppliedEdgesContext = createContext<readonly Edge[]>([]);

/** The edges whose insets a parent has already applied. */
export const useAppliedEdges = () => useContext(AppliedEdgesContext);

/** Tells the content which insets are already applied, so that it doesn't add them again. */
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
