import type { ReactNode } from 'react';
import type { PageAction, TitleBar } from './page';

/** The parameters of a screen that the bridge opens. */
export interface NewScreen {
  webviewClientId: string;
  /** Called on each layout of the screen's container, which the web view can move to. */
  onLayout(place: { tag: number; mobileBridge: MobileBridgeHost }): void;
  /** Await it before the screen is removed, for any reason. */
  beforeRemove(): Promise<void>;
  modal: boolean;
  /** Only modals have it. */
  fullScreen?: boolean;
  pullToRefreshEnabled?: boolean;
  disableLoaderTimeout?: boolean;
  /** The kind of page, for reports; of pushed screens only. */
  path?: string;
  pathname?: string;
}

export interface HeaderLeft {
  /** Undefined for the default back button. */
  action?: 'close' | 'cancel';
  onPress?(): unknown;
  dirty?: boolean;
}

export type HeaderRight =
  | {
      __type: 'save';
      onPress(): Promise<void>;
      loading?: boolean;
      disabled?: boolean;
      showCheckInsteadOfSave: boolean;
    }
  | { __type: 'custom'; primaryAction: PageAction }
  | ({ __type: 'contextualSaveBar' } & Pick<
      TitleBar,
      'primaryAction' | 'secondaryActions' | 'actionGroups' | 'alwaysVisiblePrimaryAction'
    >);

/** The bridge's interface to one screen of the app that can show a web view. */
export interface MobileBridgeHost {
  goBack(): void;
  dismissModal(): void;
  /** Closes all screens above the first of this screen's stack. */
  popToTop(): void;
  pop(count: number): void;
  pushScreen(screen: NewScreen): void;
  presentScreen(screen: NewScreen): void;
  /** This is the only modal of its stack. */
  isFirstModalScreen(): boolean;

  setHeaderTitle(
    title: string,
    accessibilityLabel?: string,
    accessibilityHint?: string,
    subtitle?: string,
    onPress?: () => unknown,
    icon?: unknown,
  ): void;
  /** Returns whether it has shown the title. */
  setNewHeaderTitle?(title: TitleBar): boolean;
  setHeaderLeft(item: HeaderLeft, auxiliaryLeftAction?: unknown): void;
  /** None clears it. */
  setHeaderRight(item?: HeaderRight): void;
  showHeader(isShown: boolean): void;
  /** Fixed parts of the header, which no page changes. */
  defaultHeaderLeft?: HeaderLeft;
  defaultHeaderRight?: HeaderRight;
  defaultHeaderTitle?: string;
  defaultTitleBar?: TitleBar;

  setDirty(isDirty: boolean): void;
  setBlocking(isBlocking: boolean): void;
  /** Whether the web view is in this screen. */
  setFocused?(isFocused: boolean): void;
  showUnsavedChangesAlert(answers: { onKeepEditing(): void; onDiscard(): void }): void;
  triggerHapticFeedback(kind: unknown): void;
  downloadFile?(first: unknown, second: unknown): void;
  /** A download failed, or the file can't be shown. */
  showDownloadFailure?(): void;
  setFocusedSheet?(value: unknown): void;
  setDatePicker?(datePicker: unknown): void;
}

export interface HeldRemoval {
  preventDefault(): void;
  data: { action: Readonly<{ type: string; payload?: object }> };
}

/** A screen of the app with all that `MobileBridgeWebView` draws over the page and asks of it. */
export interface MobileBridgeScreenHost extends MobileBridgeHost {
  addListener(type: 'beforeRemove', listener: (removal: HeldRemoval) => void): () => void;
  dispatch(action: HeldRemoval['data']['action']): void;
  /** True after a logout or a switch of users: all screens close at once, and none may delay that. */
  isResettingNavigation(): boolean;

  safeAreaInsets?: Insets;
  /** The height of the tab bar, which the keyboard covers. */
  bottomTabBarHeight?: number;
  blocking: boolean;
  blockingComponent: ReactNode;
  loadingComponent: ReactNode;
  progressBarComponent: ReactNode;
  errorComponent(error: Error, retry?: () => void): ReactNode;
  externalAppOpenedComponent?(url: string): ReactNode;
  /** Frames the page, to show which screen has it. */
  debugEnabled?: boolean;
}

export interface Insets {
  top: number;
  right: number;
  bottom: number;
  left: number;
}

/** Fixed by a client's first screen, for all that it opens. */
export interface ScreenOptions {
  /** Loaders stay until the page is there, however long it takes. */
  disableLoaderTimeout?: boolean;
  pullToRefreshEnabled?: boolean;
  /** Hides the view while it moves into a modal and out of it. */
  opacityModalTransitionEnabled?: boolean;
}
