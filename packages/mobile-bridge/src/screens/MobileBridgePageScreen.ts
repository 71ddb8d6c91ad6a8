import { safePromise } from '../rpc/safePromise';
import type { ContextualSaveBar, TitleBar } from '../types/page';
import { isSaving, MobileBridgeScreen, saveActions } from './MobileBridgeScreen';

/** Shows a page of the admin. */
export class MobileBridgePageScreen extends MobileBridgeScreen {
  titleBar?: TitleBar;
  contextualSaveBar?: ContextualSaveBar;

  override updatePathname(pathname: string) {
    super.updatePathname(pathname);
    this.setContextualSaveBar();
  }

  setTitleBar(titleBar: TitleBar) {
    this.titleBar = titleBar;
    if (this.contextualSaveBar?.useDiscardAction) this.flushNavBar();
    else this.configureTitleBar();
  }

  /** Applied once the screen is on top. */
  setContextualSaveBar(bar?: ContextualSaveBar, flush = true) {
    this.contextualSaveBar = bar;
    this.setBlocking(isSaving(bar));
    if (flush) this.flushNavBar();
  }

  setPageDirty(dirty: boolean) {
    this.setDirty(dirty);
    if (this.shouldShowXButton())
      this.mobileBridge.setHeaderLeft(
        { action: 'close', dirty, onPress: () => this.mobileBridge.goBack() },
        this.titleBar?.auxiliaryLeftAction,
      );
  }

  flushNavBar() {
    const bar = this.contextualSaveBar;
    this.setDirty(bar !== undefined);
    this.configureContextualSaveBar({
      ...saveActions(bar, () => this.contextualSaveBar),
      auxiliaryLeftAction: this.titleBar?.auxiliaryLeftAction,
    });
    if (!bar) this.configureTitleBar();
    else if (bar.useDiscardAction)
      this.mobileBridge.setNewHeaderTitle?.({ title: this.titleBar?.title ?? '' });
  }

  configureTitleBar() {
    const { mobileBridge, titleBar } = this;
    const { defaultHeaderTitle, defaultTitleBar } = mobileBridge;
    if (defaultHeaderTitle) {
      const subtitle = titleBar?.subtitle;
      mobileBridge.setHeaderTitle(defaultHeaderTitle, undefined, undefined, subtitle);
      return;
    }
    if (this.hidesHeader(titleBar)) return;

    const isShown = mobileBridge.setNewHeaderTitle?.({
      ...defaultTitleBar,
      ...titleBar,
      title: titleBar?.title ?? defaultTitleBar?.title ?? '',
      startIconUrl: titleBar?.startIconUrl ?? defaultTitleBar?.startIconUrl,
    });
    if (!isShown)
      mobileBridge.setHeaderTitle(
        titleBar?.title ?? '',
        titleBar?.titleAccessibilityLabel,
        titleBar?.titleAccessibilityHint,
        titleBar?.subtitle,
        titleBar?.onTitlePress && (() => safePromise(async () => this.titleBar?.onTitlePress?.())),
        titleBar?.titleIcon,
      );

    // The save bar uses the right side while there are unsaved changes.
    const bar = this.contextualSaveBar;
    if (bar && !bar.saveAction?.disabled) return;
    const { primaryAction, secondaryActions, actionGroups, alwaysVisiblePrimaryAction } =
      titleBar ?? {};
    mobileBridge.setHeaderRight({
      __type: 'contextualSaveBar',
      primaryAction,
      secondaryActions,
      actionGroups,
      alwaysVisiblePrimaryAction,
    });
  }
}
