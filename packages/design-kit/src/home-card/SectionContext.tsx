import { createContext, type ReactNode, useContext, useMemo, useState } from 'react';

interface CardSections {
  /** True for the first section that asks, and on all its later renders. */
  isFirstSection(id: string): boolean;
  hasCardHeader: boolean;
}

export const SectionContext = createContext<CardSections>({
  isFirstSection: () => false,
  hasCardHeader: false,
});

export function SectionContextProvider({
  hasCardHeader,
  children,
}: {
  hasCardHeader: boolean;
  children?: ReactNode;
}) {
  const [isFirstSection] = useState(() => {
    let first: string | undefined;
    return (id: string) => {
      first ??= id;
      return first === id;
    };
  });
  const value = useMemo(() => ({ isFirstSection, hasCardHeader }), [isFirstSection, hasCardHeader]);
  return <SectionContext value={value}>{children}</SectionContext>;
}

/** Set by each section for what it contains. */
export const InsideSectionContext = createContext(false);
export const useIsInsideSection = () => useContext(InsideSectionContext);
