import type { MobileBridgeHost, ScreenOptions } from '../types/host';
import type { ContextualSaveBar, Modal, ModalNavigation } from '../types/page';
import { isSaving, MobileBridgeScreen, saveActions } from './MobileBridgeScreen';

/** Shows a modal that the page has opened, or one page of it. */
export class MobileBridgeModalScreen extends MobileBridgeScreen {
  contextualSaveBar?: ContextualSaveBar;
  readonly modalNavigation?: ModalNavigation;

  constructor(
    clientId: string,
    pathname: string,
    tag: number | undefined,
    mobileBridge: MobileBridgeHost,
    options: ScreenOptions,
    modal: Modal | undefined,
    modalNavigation: ModalNavigation | undefined,
    fabricSupportEnabled = false,
  ) {
    super(clientId, pathname, tag, mobileBridge, options, fabricSupportEnabled);
    this.modal = modal;
    this.modalNavigation = modalNavigation;
    this.configureTitleBar();
  }

  override get page() {
    return this.modalNavigation?.page;
  }
  override getModal(id?: string) {
    return id === undefined || id === this.modal?.id ? this.modal : undefined;
  }
  async onDisappear(count: number) {
    await this.modalNavigation?.onDisappear(count);
  }
  setModal(modal?: Modal) {
    this.modal = modal;
    this.flushNavBar();
  }
  setContextualSaveBar(bar?: ContextualSaveBar) {
    this.contextualSaveBar = bar;
    this.flushNavBar();
  }

  flushNavBar() {
    const { dirty, primaryAction } = this.modal ?? {};
    this.setBlocking(false);
    this.setDirty(dirty ?? Boolean(primaryAction && !primaryAction.disabled));
    this.configureTitleBar();
  }

  configureTitleBar() {
    const { mobileBridge, modal } = this;
    const title = modal?.title ?? '';
    if (mobileBridge.defaultHeaderTitle)
      mobileBridge.setHeaderTitle(mobileBridge.defaultHeaderTitle);
    else if (this.hidesHeader(modal)) return;
    else if (modal?.useAsTitleBar) this.configureAsTitleBar(modal, title);
    else {
      mobileBridge.setHeaderTitle(title);
      this.configureContextualSaveBar({ primaryAction: modal?.primaryAction });
    }
  }

  private configureAsTitleBar(modal: Modal, title: string) {
    const { mobileBridge, contextualSaveBar: bar } = this;
    this.setDirty(bar !== undefined);
    if (bar) {
      this.setBlocking(isSaving(bar));
      mobileBridge.setNewHeaderTitle?.({ title });
      this.configureContextualSaveBar(saveActions(bar, () => this.contextualSaveBar));
      return;
    }
    const { subtitle, onTitlePress, startIconUrl, titleIcon } = modal;
    const { titleAccessibilityHint, titleAccessibilityLabel } = modal;
    const isShown = mobileBridge.setNewHeaderTitle?.({
      title,
      subtitle,
      onTitlePress,
      startIconUrl,
      titleAccessibilityHint,
      titleAccessibilityLabel,
      titleIcon,
    });
    if (!isShown) mobileBridge.setHeaderTitle(title);
    this.configureContextualSaveBar();
    mobileBridge.setHeaderRight({
      __type: 'contextualSaveBar',
      primaryAction: modal.primaryAction,
      secondaryActions: modal.secondaryActions,
      actionGroups: modal.actionGroups,
      alwaysVisiblePrimaryAction: false,
    });
  }
}
