import type { LegendListProps, LegendListRef } from '@legendapp/list/react-native';
import type { ReactNode, RefObject } from 'react';
import type { SharedValue } from 'react-native-reanimated';

export interface AnimatedListProps<Item> extends LegendListProps<Item> {
  ref: RefObject<LegendListRef | null>;
  /** How far it has been scrolled, at every frame. */
  scrollOffset: SharedValue<number>;
}

/** A list whose scrolling moves something else, without a detour over the screens' own code. */
export declare function AnimatedList<Item>(props: AnimatedListProps<Item>): ReactNode;
