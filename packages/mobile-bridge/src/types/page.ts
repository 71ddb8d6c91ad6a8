/**
 * A function of the page. It can be called until the call that passed it has returned, and then for as long as the
 * value that contains it is retained.
 */
export type PageFunction<Args extends unknown[] = []> = (...args: Args) => Promise<unknown>;

export interface PageAction {
  /** "save" gets the header's own button. */
  type?: string;
  disabled?: boolean;
  loading?: boolean;
  onAction?: PageFunction;
}

interface Titles {
  title?: string;
  subtitle?: string;
  titleAccessibilityLabel?: string;
  titleAccessibilityHint?: string;
  titleIcon?: unknown;
  startIconUrl?: string;
  onTitlePress?: PageFunction;
}

interface HeaderActions {
  primaryAction?: PageAction;
  secondaryActions?: unknown[];
  actionGroups?: unknown[];
}

/** The title and the buttons that a page wants in the header. */
export interface TitleBar extends Titles, HeaderActions {
  navigationHidden?: boolean;
  /** The next screen that this page opens has no header. */
  nextNavigationHidden?: boolean;
  alwaysVisiblePrimaryAction?: boolean;
  auxiliaryLeftAction?: unknown;
}

/** Shown in place of the title's buttons while something isn't saved. */
export interface ContextualSaveBar {
  saveAction?: PageAction & { showCheckInsteadOfSave?: boolean };
  discardAction?: PageAction;
  /** Leaving asks the page to discard, instead of going back. */
  useDiscardAction?: boolean;
}

export interface Modal extends Titles, HeaderActions {
  id?: string;
  open?: boolean;
  visible?: boolean;
  /** The modal adds an entry to the page's history. */
  routable?: boolean;
  navigationHidden?: boolean;
  useAsTitleBar?: boolean;
  dirty?: boolean;
  fullScreen?: boolean;
  onAppear?: PageFunction;
  onDisappear?: PageFunction;
}

/** One page of a modal that has several. */
export interface ModalNavigation {
  /** 0 is the first. */
  page: number;
  navigation: 'PUSH' | 'POP';
  onAppear: PageFunction;
  /** Gets the number of pages that were closed. */
  onDisappear: PageFunction<[count: number]>;
}

/** Which page, and which of its modals, a call is about. */
export interface CallContext {
  pathname: string;
  modalId?: string;
}

export interface PageLocation {
  pathname: string;
  /** With its "?", or empty. */
  search: string;
  /** With its "#", or empty. */
  hash: string;
}

/** A navigation that the page is about to do. */
export interface PageNavigation extends PageLocation {
  /** "PUSH", "REPLACE", or whatever else the page's router does. */
  historyAction: string;
}
