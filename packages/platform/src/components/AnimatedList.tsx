import type { LegendListProps, LegendListRef } from '@legendapp/list/react-native';
import type { ReactNode, RefObject } from 'react';
import type { SharedValue } from 'react-native-reanimated';

export interface AnimatedListProps<Item> extends LegendListProps<Item> {
  ref: RefObject<LegendListRef | null>;
  /** The scroll position, updated at every frame. */
  scrollOffset: SharedValue<number>;
}

/** A list whose scroll position can drive animations without running the screens' own code. */
export declare function AnimatedList<Item>(props: AnimatedListProps<Item>): ReactNode;
