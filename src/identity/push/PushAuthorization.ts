import { Observability } from '@ledgora/observability';

const WAIT_FOR_CODE_MS = 10_000;
const SHOW_VERIFYING_MS = 1000;
const CODE_LENGTH = 6;

/** The outcome of a login in the browser. A failed one counts as cancelled. */
export type BrowserProof = 'proved' | 'cancelled' | 'differentUser';

/** Exactly one of them is called for each start. */
export interface PushAuthorizationHandlers {
  onSuccess(pushCode: string): void;
  /** The phone can't receive a code: the user signs in again in the browser instead. */
  onAlternateFlow(): Promise<BrowserProof>;
  onCancel(): void;
}

/** The flow's interface to the screen and the bank. */
export interface PushAuthorizationSurroundings {
  /** Asks the bank to send a code; returns whether this phone may receive one. */
  requestCode(session: number): Promise<{ isTrusted: boolean }>;
  showWaiting(): void;
  showVerifying(): void;
  hideWaiting(): void;
  askWhatNext(answers: { retry(): void; reAuthenticate(): void; cancel(): void }): void;
  hideQuestion(): void;
  reportFallback(): void;
  /** Enrolls this phone, so that a code suffices next time. */
  trustThisPhone(): Promise<void>;
}

export const logStep = (step: string, message: string, metadata: Record<string, unknown>) =>
  Observability.logger.debug({ tags: ['usePushAuthorization', step], message, metadata });

/** Waits for a one-time code that the bank sends to this phone. */
export class PushAuthorization {
  private state: 'idle' | 'waiting' | 'expired' | 'verifying' = 'idle';
  /** Counts the requests, so that answers to earlier ones are ignored. */
  private session = 0;
  private requester?: PushAuthorizationHandlers;
  private timer?: ReturnType<typeof setTimeout>;
  private isOpen = true;

  constructor(private readonly surroundings: () => PushAuthorizationSurroundings) {}

  readonly start = (handlers: PushAuthorizationHandlers) => {
    // A request that the closed app had sent: the user would see no question, and the request would wait for ever.
    if (!this.isOpen) return handlers.onCancel();
    const displaced = this.requester;
    if (this.state === 'expired') this.surroundings().hideQuestion();
    this.requester = handlers;
    displaced?.onCancel();
    this.wait();
  };

  /** Call it for each received code. Unexpected ones and those of another length are ignored. */
  receive(code: string) {
    logStep('mfaPushResult', 'mfaPushResult changed', {
      state: this.state,
      resultLength: code.length,
    });
    if (this.state !== 'waiting' || code.length !== CODE_LENGTH) return;
    const { showVerifying } = this.surroundings();
    showVerifying();
    this.enter('verifying', SHOW_VERIFYING_MS, () => {
      this.surroundings().hideWaiting();
      this.takeRequester()?.onSuccess(code);
    });
  }

  /** Cancels the flow because the user's session has ended. */
  abandon() {
    if (this.state === 'idle') return;
    if (this.state === 'expired') this.surroundings().hideQuestion();
    else this.surroundings().hideWaiting();
    this.takeRequester()?.onCancel();
  }

  /** Returns a function to call when Android closes the app. It cancels the flow, and each that starts later. */
  open() {
    this.isOpen = true;
    return () => {
      this.isOpen = false;
      this.abandon();
    };
  }

  private enter(state: typeof this.state, ms = 0, then?: () => void) {
    clearTimeout(this.timer);
    this.state = state;
    this.timer = then && setTimeout(then, ms);
  }

  private takeRequester() {
    const { requester } = this;
    this.requester = undefined;
    this.session += 1;
    this.enter('idle');
    return requester;
  }

  private wait() {
    const session = ++this.session;
    logStep('startPushAuthorization', 'Starting push authorization', { session });
    this.enter('waiting', WAIT_FOR_CODE_MS, () => this.expire());
    this.surroundings().showWaiting();
    void this.request(session);
  }

  private async request(session: number) {
    try {
      const { isTrusted } = await this.surroundings().requestCode(session);
      if (session !== this.session || this.state === 'verifying') return;
      if (!isTrusted) await this.fallBack().catch(() => {});
    } catch {
      if (session === this.session && this.state === 'waiting') this.expire();
    }
  }

  private expire() {
    logStep('timeout', 'Push authorization timed out', { session: this.session });
    this.enter('expired');
    this.surroundings().hideWaiting();
    this.surroundings().askWhatNext({
      retry: () => {
        this.surroundings().hideQuestion();
        this.wait();
      },
      reAuthenticate: () => void this.fallBack().catch(() => {}),
      cancel: () => {
        this.surroundings().hideQuestion();
        this.takeRequester()?.onCancel();
      },
    });
  }

  private async fallBack() {
    const { reportFallback, hideWaiting, hideQuestion, trustThisPhone } = this.surroundings();
    reportFallback();
    if (this.state === 'expired') hideQuestion();
    else hideWaiting();
    if ((await this.takeRequester()?.onAlternateFlow()) === 'proved') await trustThisPhone();
  }
}
