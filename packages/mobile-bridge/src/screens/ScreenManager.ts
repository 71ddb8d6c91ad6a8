import { signal } from '@preact/signals-core';
import { debounced } from '../flows/debounced';
import type { PendingNavigation } from '../types/members';
import type { ContextualSaveBar, Modal, TitleBar } from '../types/page';
import { MobileBridgePageScreen } from './MobileBridgePageScreen';
import { isModalScreen, type MobileBridgeScreenStack } from './MobileBridgeScreenStack';

/** The first screen with this page, or else the top one. */
export function findPageScreen(
  stack: MobileBridgeScreenStack | undefined,
  pathname: string,
): MobileBridgePageScreen | undefined {
  const pages = stack?.getAll().filter((screen) => screen instanceof MobileBridgePageScreen);
  const top = stack?.peek();
  return (
    pages?.find((screen) => screen.pathname === pathname) ??
    (top instanceof MobileBridgePageScreen ? top : undefined)
  );
}

/** Passes a page's calls to the screen that they are about. */
export class ScreenManager {
  mobileBridgeStack?: MobileBridgeScreenStack;
  /** The navigation that continues once the page is back at the top screen. */
  readonly pendingNavigation = signal<PendingNavigation | undefined>(undefined);

  readonly snapshotRemoval = debounced(100, () => this.top?.removeSnapshot());

  private get top() {
    return this.mobileBridgeStack?.peek();
  }

  findModalScreen(modalId?: string) {
    const screens = this.mobileBridgeStack?.getAll().map(isModalScreen) ?? [];
    return modalId ? screens.find((screen) => screen?.modal?.id === modalId) : undefined;
  }
  setModal(modal: Modal) {
    const screen = isModalScreen(this.top);
    if (screen?.getModal(modal.id)) screen.setModal(modal);
  }
  modal(id?: string) {
    return this.top?.getModal(id);
  }

  /** Blocks the top screen, or unblocks all of them. */
  setBlocking(isBlocking: boolean) {
    if (isBlocking) this.top?.setBlocking(true);
    else for (const screen of this.mobileBridgeStack?.getAll() ?? []) screen.setBlocking(false);
  }
  /** Blocks the top screen until a file is there. The one that the link to it has opened is closing, and doesn't count. */
  setDownloading(isDownloading: boolean) {
    const screens = this.mobileBridgeStack?.getAll() ?? [];
    const waiting = isDownloading ? screens.filter(({ isGone }) => !isGone).slice(-1) : screens;
    for (const screen of waiting) {
      screen.isDownloading = isDownloading;
      screen.setBlocking(isDownloading);
    }
  }
  setTitleBar({ pathname, titleBar }: { pathname: string; titleBar: TitleBar }) {
    findPageScreen(this.mobileBridgeStack, pathname)?.setTitleBar(titleBar);
  }
  setContextualSaveBar({
    pathname,
    contextualSaveBar,
    modalId,
  }: {
    pathname: string;
    contextualSaveBar?: ContextualSaveBar;
    modalId?: string;
  }) {
    if (modalId) {
      const screen = isModalScreen(this.top);
      if (screen?.getModal(modalId)) screen.setContextualSaveBar(contextualSaveBar);
      return;
    }
    const screen = findPageScreen(this.mobileBridgeStack, pathname);
    screen?.setContextualSaveBar(contextualSaveBar, screen === this.top);
  }
  setDirty({ pathname, dirty }: { pathname: string; dirty: boolean }) {
    findPageScreen(this.mobileBridgeStack, pathname)?.setPageDirty(dirty);
  }
  clearContextualSaveBar() {
    this.top?.setContextualSaveBar();
  }
  /** Whether the user has entered something in a form. Its first screen asks before it closes. */
  noteInput(hasInput: boolean) {
    this.mobileBridgeStack?.getAll()[0]?.setInput(hasInput);
  }
  /** The screens with unsaved changes: a page, and the modals above it. */
  get unsaved() {
    const screens = this.mobileBridgeStack?.getAll() ?? [];
    return screens.filter(({ dirty, hasInput }) => dirty || hasInput);
  }
  /** Removes the save bars after another document was loaded: the unsaved changes are lost. */
  forgetUnsaved() {
    for (const screen of this.unsaved) {
      screen.setInput(false);
      screen.setContextualSaveBar();
    }
  }

  async takeSnapshot() {
    await this.top?.takeSnapshot();
  }
  /** Delayed until the page has been rendered. */
  removeSnapshot() {
    this.snapshotRemoval.request();
  }
  downloadFile(first: unknown, second: unknown) {
    this.top?.downloadFile(first, second);
  }
  showDownloadFailure() {
    this.top?.mobileBridge.showDownloadFailure?.();
  }
  triggerHapticFeedback(kind: unknown) {
    this.top?.triggerHapticFeedback(kind);
  }
}
