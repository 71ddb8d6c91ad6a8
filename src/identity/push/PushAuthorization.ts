import { Observability } from '@ledgora/observability';

const WAIT_FOR_CODE_MS = 10_000;
const SHOW_VERIFYING_MS = 1000;
const CODE_LENGTH = 6;

/** What a login in the browser says of the user; one that failed proves as little as one given up. */
export type BrowserProof = 'proved' | 'cancelled' | 'somebodyElse';

/** Exactly one of them is called for each start. */
export interface PushAuthorizationHandlers {
  onSuccess(pushCode: string): void;
  /** Push won't do: the user signs in again in the browser instead. */
  onAlternateFlow(): Promise<BrowserProof>;
  onCancel(): void;
}

/** What the flow shows and asks for. */
export interface PushAuthorizationSurroundings {
  /** Asks the bank to send a code; answers whether this phone may receive one. */
  requestCode(): Promise<{ isTrusted: boolean }>;
  showWaiting(): void;
  showVerifying(): void;
  hideWaiting(): void;
  askWhatNext(answers: { retry(): void; reAuthenticate(): void; cancel(): void }): void;
  hideQuestion(): void;
  reportFallback(): void;
  /** So that the next time a code will do. */
  trustThisPhone(): Promise<void>;
}

const log = (step: string, message: string, metadata: Record<string, unknown>) =>
  Observability.logger.debug({ tags: ['usePushAuthorization', step], message, metadata });

/** Waits for a one-time code that the bank sends to this phone. */
export class PushAuthorization {
  private state: 'idle' | 'waiting' | 'expired' | 'verifying' = 'idle';
  /** Answers to earlier requests are dropped by it. */
  private session = 0;
  private requester?: PushAuthorizationHandlers;
  private timer?: ReturnType<typeof setTimeout>;

  constructor(private readonly surroundings: () => PushAuthorizationSurroundings) {}

  readonly start = (handlers: PushAuthorizationHandlers) => {
    const displaced = this.requester;
    if (this.state === 'expired') this.surroundings().hideQuestion();
    this.requester = handlers;
    displaced?.onCancel();
    this.wait();
  };

  /** A code has come. One that nobody waits for, or of another length, is not for this. */
  receive(code: string) {
    log('mfaPushResult', 'mfaPushResult changed', {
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

  /** The session has ended in whose name a code was awaited. */
  abandon() {
    if (this.state === 'idle') return;
    if (this.state === 'expired') this.surroundings().hideQuestion();
    else this.surroundings().hideWaiting();
    this.takeRequester()?.onCancel();
  }

  /** The component that runs the flow goes away. */
  stop() {
    clearTimeout(this.timer);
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
    log('startPushAuthorization', 'Starting push authorization', { session });
    this.enter('waiting', WAIT_FOR_CODE_MS, () => this.expire());
    this.surroundings().showWaiting();
    void this.request(session);
  }

  private async request(session: number) {
    try {
      const { isTrusted } = await this.surroundings().requestCode();
      if (session !== this.session || this.state === 'verifying') return;
      if (!isTrusted) await this.fallBack().catch(() => {});
    } catch {
      if (session === this.session && this.state === 'waiting') this.expire();
    }
  }

  private expire() {
    log('timeout', 'Push authorization timed out', { session: this.session });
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
