import { Observability } from '@ledgora/observability';
import { announce, createEvent, keyboard, onceSeenFor } from '@ledgora/platform';
import type { ToastAction, ToastProps } from './Toast';

const HIDE_DELAY_MS = 3500;
const LOADING_SAFETY_TIMEOUT_MS = 30_000;

export interface ToastOptions {
  hideDelay?: number;
  /** Not shown again while the same message is on screen, but that stays longer. */
  isSingle?: boolean;
  /** Called when the toast is no longer visible. */
  onGone?(): void;
}
export type ShowToast = (
  message: string,
  actionOrOptions?: ToastAction | ToastOptions,
  options?: ToastOptions,
) => void;

export interface LoadingToastHandle {
  /** Both close the loading toast and show the result. */
  loadingSucceeded: ShowToast;
  loadingFailed: ShowToast;
  updateMessage(message: string): void;
}

/** A message that covers the app until `end` is called. */
export interface Cover {
  updateMessage(message: string): void;
  end(): void;
}

export interface ToastOperations {
  showSuccessToast: ShowToast;
  showInfoToast: ShowToast;
  showErrorToast: ShowToast;
  /** Covers the app until its handle reports a result, or for half a minute. */
  showLoadingToast(message: string): LoadingToastHandle;
  /** For work that always ends. A step-up covers the app above the action that needs it, whose message then returns. */
  coverApp(message: string): Cover;
  hideToast(): void;
}

interface ShownToast
  extends Pick<ToastProps, 'type' | 'message' | 'action' | 'exiting'>,
    Pick<ToastOptions, 'onGone'> {
  id: number;
}
export interface ToastState {
  /** The toasts on screen, the newest first. */
  toasts: readonly ShownToast[];
  loading?: { message: string };
}

/** Stores which toasts are shown, and removes them in time. */
export class ToastQueue {
  private state: ToastState = { toasts: [] };
  private lastId = 0;
  /** Functions that cancel the timers after which toasts disappear. */
  private readonly hideTimers = new Map<number, () => void>();
  private safetyTimer?: ReturnType<typeof setTimeout>;
  /** The loading toast whose handle still has an effect. */
  private loadingToast?: Cover;
  /** What covers the app, the newest last. */
  private covers: readonly { message: string }[] = [];
  private readonly changed = createEvent<void>();

  readonly getState = () => this.state;
  readonly subscribe = this.changed.subscribe;

  readonly operations: ToastOperations = {
    showSuccessToast: this.showing('success'),
    showInfoToast: this.showing('info'),
    showErrorToast: this.showing('error'),
    showLoadingToast: (message) => this.showLoading(message),
    coverApp: (message) => this.cover(message),
    hideToast: () => {
      this.clear();
      this.removeLoading();
    },
  };

  /** Removes all messages at once, but not the loading toast. */
  readonly clear = () => {
    for (const id of this.hideTimers.keys()) this.stopHideTimer(id);
    this.change({ toasts: [] });
  };

  readonly dismiss = (id: number) => {
    this.stopHideTimer(id);
    this.change({
      toasts: this.state.toasts.map((toast) =>
        toast.id === id ? { ...toast, exiting: true } : toast,
      ),
    });
  };

  readonly remove = (id: number) =>
    this.change({ toasts: this.state.toasts.filter((toast) => toast.id !== id) });

  private change(changes: Partial<ToastState>) {
    const before = this.state.toasts;
    this.state = { ...this.state, ...changes };
    this.changed.emit();
    const left = new Set(this.state.toasts.map(({ id }) => id));
    for (const { id, onGone } of before) if (!left.has(id)) onGone?.();
  }

  private showing(type: ShownToast['type']): ShowToast {
    return (message, second, third) => {
      const action = second && 'label' in second ? second : undefined;
      const {
        hideDelay = HIDE_DELAY_MS,
        isSingle,
        onGone,
      } = (action ? third : (second as ToastOptions | undefined)) ?? {};
      const isSame = (toast: ShownToast) => toast.message === message && !toast.exiting;
      const shown = isSingle && this.state.toasts.find(isSame);
      if (shown) return this.hideAfter(shown.id, hideDelay);
      const id = ++this.lastId;
      this.change({
        toasts: [{ id, type, message, action, onGone, exiting: false }, ...this.state.toasts],
      });
      this.hideAfter(id, hideDelay);
      announce(message, { queue: true });
    };
  }

  private showLoading(message: string): LoadingToastHandle {
    this.removeLoading();
    const cover = this.cover(message);
    this.loadingToast = cover;
    this.safetyTimer = setTimeout(() => this.giveUpWaiting(), LOADING_SAFETY_TIMEOUT_MS);
    const ending =
      (showOutcome: ShowToast): ShowToast =>
      (...outcome) => {
        if (this.loadingToast !== cover) return;
        this.removeLoading();
        this.loadingToast = undefined;
        showOutcome(...outcome);
      };
    return {
      loadingSucceeded: ending(this.operations.showSuccessToast),
      loadingFailed: ending(this.operations.showErrorToast),
      updateMessage: cover.updateMessage,
    };
  }

  private giveUpWaiting() {
    Observability.logger.warn({
      tags: ['ToastProvider', 'showLoadingToast'],
      message: 'Loading toast auto-dismissed after safety timeout — caller did not resolve it',
    });
    this.removeLoading();
  }

  private removeLoading() {
    clearTimeout(this.safetyTimer);
    this.loadingToast?.end();
  }

  private cover(message: string): Cover {
    keyboard.dismiss();
    let own = { message };
    const show = (covers: typeof this.covers) => {
      this.covers = covers;
      this.change({ loading: covers.at(-1) });
    };
    show([...this.covers, own]);
    return {
      updateMessage: (text) => {
        const former = own;
        own = { message: text };
        show(this.covers.map((cover) => (cover === former ? own : cover)));
      },
      end: () => show(this.covers.filter((cover) => cover !== own)),
    };
  }

  private hideAfter(id: number, delay: number) {
    this.stopHideTimer(id);
    this.hideTimers.set(
      id,
      onceSeenFor(delay, () => this.dismiss(id)),
    );
  }

  private stopHideTimer(id: number) {
    this.hideTimers.get(id)?.();
    this.hideTimers.delete(id);
  }
}
