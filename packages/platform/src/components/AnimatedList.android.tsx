import { AnimatedLegendList } from '@legendapp/list/reanimated';
import { type ComponentProps, useMemo } from 'react';
import type { AnimatedListProps } from './AnimatedList';

export function AnimatedList<Item>({ scrollOffset, ...list }: AnimatedListProps<Item>) {
  const sharedValues = useMemo(() => ({ scrollOffset }), [scrollOffset]);
  const props = list as unknown as ComponentProps<typeof AnimatedLegendList>;
  return <AnimatedLegendList {...props} sharedValues={sharedValues} />;
}
