import { onceSeenFor } from '@ledgora/platform';
import {
  MobileBridgeTransportableNativeModule,
  VendrixWebViewNativeModule,
} from '@ledgora/platform/web-view';
import { safePromise } from '../rpc/safePromise';
import type { MobileBridgeHost, ScreenOptions } from '../types/host';
import type { ContextualSaveBar, Modal, PageAction } from '../types/page';

interface SaveActions {
  primaryAction?: PageAction;
  auxiliaryLeftAction?: unknown;
  discardAction?: PageAction;
  showCheckInsteadOfSave?: boolean;
}

/** Turns a page's save bar into header buttons. `current` returns the latest bar when one is pressed. */
export function saveActions(
  bar: ContextualSaveBar | undefined,
  current: () => ContextualSaveBar | undefined,
): SaveActions {
  const { saveAction, discardAction, useDiscardAction } = bar ?? {};
  return {
    primaryAction: saveAction?.onAction && { ...saveAction, type: 'save' },
    discardAction:
      useDiscardAction && discardAction?.onAction
        ? {
            ...discardAction,
            onAction: () => safePromise(async () => current()?.discardAction?.onAction?.()),
          }
        : undefined,
    showCheckInsteadOfSave: saveAction?.showCheckInsteadOfSave,
  };
}

export const isSaving = (bar?: ContextualSaveBar) =>
  Boolean(bar?.saveAction?.loading || bar?.discardAction?.loading);

/** One screen of the app that can show a client's web view. */
export abstract class MobileBridgeScreen {
  /** The app has closed the screen, or is closing it. */
  isGone = false;
  /** The screen waits for a file, and stays blocked whatever its page reports meanwhile. */
  isDownloading = false;
  /** How many history entries the page has to go back to leave it; Infinity if the history can't be used. */
  historyEntries = 1;
  /** The page's query and hash, such as "?tab=open". */
  query = '';
  /** The user has entered something, and the page doesn't say whether it would be lost. */
  hasInput = false;
  #cancelSnapshotRemoval = () => {};

  constructor(
    readonly clientId: string,
    public pathname: string,
    readonly tag: number | undefined,
    readonly mobileBridge: MobileBridgeHost,
    readonly options: ScreenOptions,
    readonly fabricSupportEnabled = false,
    public dirty = false,
    public modal?: Modal,
  ) {
    const { defaultHeaderLeft, defaultHeaderRight, defaultHeaderTitle } = mobileBridge;
    if (defaultHeaderLeft) mobileBridge.setHeaderLeft(defaultHeaderLeft);
    if (defaultHeaderRight) mobileBridge.setHeaderRight(defaultHeaderRight);
    if (defaultHeaderTitle) mobileBridge.setHeaderTitle(defaultHeaderTitle);
    if (!defaultHeaderLeft && this.shouldShowXButton())
      mobileBridge.setHeaderLeft({ action: 'close', onPress: () => mobileBridge.goBack() });
  }

  /** Updates the header with the page's latest settings. */
  abstract flushNavBar(): void;
  abstract setContextualSaveBar(bar?: ContextualSaveBar): void;

  /** The page's number in a modal with several pages. */
  get page(): number | undefined {
    return undefined;
  }
  get isPagedModal() {
    return this.page !== undefined;
  }
  get isPagedModalRoot() {
    return this.page === 0;
  }
  get isPagedModalChild() {
    return this.page !== undefined && this.page > 0;
  }
  getModal(_id?: string): Modal | undefined {
    return this.modal;
  }
  updatePathname(pathname: string) {
    this.pathname = pathname;
    this.query = '';
  }

  /** Shows the page as it is now, after the web view has moved to another screen. */
  async takeSnapshot() {
    this.#cancelSnapshotRemoval();
    const { tag } = this;
    if (tag !== undefined)
      await safePromise(() => MobileBridgeTransportableNativeModule.takeSnapshot(tag));
  }
  removeSnapshot() {
    const { tag } = this;
    if (tag !== undefined)
      void safePromise(() => MobileBridgeTransportableNativeModule.removeSnapshot(tag));
  }
  /** Cancelled by the next snapshot. */
  removeSnapshotAfter(milliseconds: number) {
    this.#cancelSnapshotRemoval();
    this.#cancelSnapshotRemoval = onceSeenFor(milliseconds, () => this.removeSnapshot());
  }
  async transportTo(target?: MobileBridgeScreen) {
    if (this.tag === undefined || target?.tag === undefined)
      throw new Error('Invalid tags for transport');
    if (this.fabricSupportEnabled)
      await VendrixWebViewNativeModule.transport(this.clientId, target.tag);
    else await MobileBridgeTransportableNativeModule.transport(this.tag, target.tag);
  }
  /** 0 hides the web view, 1 shows it, if `opacityModalTransitionEnabled` is on. */
  setOpacity(opacity: number) {
    if (this.options.opacityModalTransitionEnabled)
      void safePromise(() => VendrixWebViewNativeModule.setOpacity(this.clientId, opacity));
  }

  /** Whether the page hides the header. Undefined leaves the header as it is. */
  protected hidesHeader({ navigationHidden }: { navigationHidden?: boolean } = {}): boolean {
    if (navigationHidden !== undefined) this.mobileBridge.showHeader(!navigationHidden);
    return navigationHidden ?? false;
  }

  /** Sets the buttons beside the title, depending on whether there are unsaved changes. */
  configureContextualSaveBar(actions: SaveActions = {}) {
    const { primaryAction, auxiliaryLeftAction, discardAction } = actions;
    const { mobileBridge } = this;
    if (mobileBridge.defaultHeaderLeft || mobileBridge.defaultHeaderRight) return;
    if (!this.dirty) {
      mobileBridge.setHeaderRight();
      mobileBridge.setHeaderLeft(
        {
          action: this.shouldShowXButton() ? 'close' : undefined,
          onPress: discardAction?.onAction ?? (() => mobileBridge.goBack()),
        },
        auxiliaryLeftAction,
      );
      return;
    }
    const leave = async () => {
      await this.takeSnapshot();
      mobileBridge.goBack();
    };
    mobileBridge.setHeaderLeft({ action: 'cancel', onPress: discardAction?.onAction ?? leave });
    if (primaryAction?.type === 'save')
      mobileBridge.setHeaderRight({
        __type: 'save',
        onPress: async () => void (await safePromise(async () => primaryAction.onAction?.())),
        loading: primaryAction.loading,
        disabled: primaryAction.disabled,
        showCheckInsteadOfSave: actions.showCheckInsteadOfSave ?? false,
      });
    else if (primaryAction) mobileBridge.setHeaderRight({ __type: 'custom', primaryAction });
  }

  shouldShowXButton(): boolean {
    return this.mobileBridge.isFirstModalScreen() || this.isPagedModalRoot;
  }
  setDirty(dirty: boolean) {
    // The page keeps track of its changes, and has just saved or reset them.
    if (this.dirty && !dirty) this.hasInput = false;
    this.dirty = dirty;
    this.mobileBridge.setDirty(dirty || this.hasInput);
  }
  setInput(hasInput: boolean) {
    this.hasInput = hasInput;
    this.mobileBridge.setDirty(hasInput || this.dirty);
  }
  /** The user has agreed to lose them. */
  discardChanges() {
    this.hasInput = false;
    this.setDirty(false);
  }
  setBlocking(isBlocking: boolean) {
    this.mobileBridge.setBlocking(isBlocking || this.isDownloading);
  }
  downloadFile(first: unknown, second: unknown) {
    this.mobileBridge.downloadFile?.(first, second);
  }
  triggerHapticFeedback(kind: unknown) {
    this.mobileBridge.triggerHapticFeedback(kind);
  }
}
