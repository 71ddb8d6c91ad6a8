import type { MobileBridgeHost, ScreenOptions } from '../types/host';
import { MobileBridgeModalScreen } from './MobileBridgeModalScreen';
import { MobileBridgePageScreen } from './MobileBridgePageScreen';

export type StackScreen = MobileBridgePageScreen | MobileBridgeModalScreen;

export const isModalScreen = (screen?: StackScreen) =>
  screen instanceof MobileBridgeModalScreen ? screen : undefined;

/** The app's screens of one client. The last one has the web view. */
export class MobileBridgeScreenStack {
  private stack: StackScreen[];

  constructor(
    readonly clientId: string,
    rootTag: number,
    rootPathname: string,
    rootHost: MobileBridgeHost,
    readonly options: ScreenOptions,
    readonly fabricSupportEnabled = false,
  ) {
    this.stack = [
      new MobileBridgePageScreen(
        clientId,
        rootPathname,
        rootTag,
        rootHost,
        options,
        fabricSupportEnabled,
      ),
    ];
  }

  push(screen: StackScreen) {
    if (this.isEmpty()) {
      // The first screen has closed while the web view moved to this one, and has released it.
      if (!screen.isGone) screen.mobileBridge.goBack();
      return;
    }
    this.peek()?.mobileBridge.setFocused?.(false);
    screen.mobileBridge.setFocused?.(true);
    this.stack.push(screen);
  }
  pop = (): StackScreen | undefined => this.popMultiple(1)[0];
  /** Returns the removed screens in the stack's order. */
  popMultiple(count: number): StackScreen[] {
    if (count <= 0) return [];
    const removed = this.stack.splice(-count);
    for (const { mobileBridge } of removed) mobileBridge.setFocused?.(false);
    this.peek()?.mobileBridge.setFocused?.(true);
    return removed;
  }
  peek = (n = 1): StackScreen | undefined => this.stack[this.stack.length - n];
  size = () => this.stack.length;
  isEmpty = () => this.stack.length === 0;
  getAll = () => [...this.stack];
  count = (matches: (screen: StackScreen) => boolean) => this.stack.filter(matches).length;
  /** The history no longer matches the screens: going back loads their pages instead. */
  abandonHistory() {
    for (const screen of this.stack) screen.historyEntries = Infinity;
  }
  clear() {
    for (const screen of this.stack) screen.isGone = true;
    this.stack = [];
  }
}
