/*
 * Holds back GraphQL operations that the server answers with a challenge, and sends them again
 * once the user has passed it. The link keeps at most one current challenge; operations challenged
 * meanwhile wait for the same outcome. Listeners learn that it has started or ended and read it
 * through `getCurrentChallenge`, and whoever shows it reports the end with `endChallenge` or
 * `reset`. That settles the shared promise, after which each waiting operation is retried or gets
 * the errors it was first answered with.
 */
import {
  ApolloLink,
  type FetchResult,
  type NextLink,
  Observable,
  type Operation,
} from '@apollo/client';
import { type IdentityClient, isChallengeUrl } from '@ledgora/identity';

export const TRUST_CHALLENGE_ERROR_CODE = 'CHALLENGE_REQUIRED';

type Outcome = 'verified' | 'cancelled' | 'aborted';
type GraphQLErrors = NonNullable<FetchResult['errors']>;

export interface TrustChallenge {
  url: string;
  operationName: string;
}

/** The address of the challenge that the user has to pass first, if the error contains one. */
function challengeUrlOf({ extensions }: Pick<GraphQLErrors[number], 'extensions'>) {
  const url = extensions?.redirect_to;
  if (extensions?.code !== TRUST_CHALLENGE_ERROR_CODE || !isChallengeUrl(url)) return undefined;
  // Identity verification is another kind of challenge, and not about trusting this device.
  const isIdentityVerification = /^\/\w+\/idv/.test(new URL(url as string).pathname);
  // The pattern looks for idv at the start of the second path segment: /public_challenges/idv-1
  // matches, /challenges/device doesn't.
  return isIdentityVerification ? undefined : (url as string);
}

export const isTrustChallengeError = (error: Pick<GraphQLErrors[number], 'extensions'>) =>
  challengeUrlOf(error) !== undefined;

export const getChallengeUrl = (errors?: FetchResult['errors']) =>
  errors?.map(challengeUrlOf).find((url) => url !== undefined);

/** Pauses operations that the server answers with a challenge until the user has passed it. */
export class TrustChallengeLink extends ApolloLink {
  /**
   * Set exactly while a challenge runs. `settle` resolves `outcome`, the promise that all waiting
   * operations share.
   */
  #current?: TrustChallenge & { outcome: Promise<Outcome>; settle: (outcome: Outcome) => void };
  readonly #listeners = new Set<() => void>();

  constructor(private readonly identityClient: IdentityClient) {
    super();
  }

  getCurrentChallenge(): TrustChallenge | null {
    if (!this.#current) return null;
    const { url, operationName } = this.#current;
    return { url, operationName };
  }

  addChallengeListener(listener: () => void) {
    // A listener added twice is kept once, and the first removal ends it for both.
    this.#listeners.add(listener);
    return () => void this.#listeners.delete(listener);
  }

  /**
   * If a challenge is already running, this waits for that one and ignores the given address and
   * name.
   */
  startChallenge = async (url: string, operationName: string) =>
    (await this.#startOrAwaitChallenge(url, operationName)) === 'verified';

  endChallenge(verified: boolean) {
    this.#finalize(verified ? 'verified' : 'cancelled');
  }

  reset() {
    this.#finalize('aborted');
  }

  override request(operation: Operation, forward?: NextLink): Observable<FetchResult> {
    if (!forward) throw new Error('TrustChallengeLink must not be a terminating link');
    if (!this.identityClient.experiments.getExperimentSync('trustChallengeEnabled'))
      return forward(operation);

    return new Observable((observer) => {
      let isUnsubscribed = false;
      let stopAttempt = () => {};

      const send = () => {
        let isChallenged = false;
        const subscription = forward(operation).subscribe({
          next: (result) => {
            // After a challenge, nothing more from this attempt may reach the caller; above all
            // its completion would end the stream before the retry.
            if (isChallenged) return;
            const url = getChallengeUrl(result.errors);
            if (!url) return observer.next(result);
            isChallenged = true;
            void waitFor(url, result.errors);
          },
          error: (error) => !isChallenged && observer.error(error),
          complete: () => !isChallenged && observer.complete(),
        });
        stopAttempt = () => subscription.unsubscribe();
        // The answer may have arrived before `stopAttempt` was set.
        if (isChallenged || isUnsubscribed) stopAttempt();
      };

      const waitFor = async (url: string, errors: FetchResult['errors']) => {
        stopAttempt();
        const outcome = await this.#startOrAwaitChallenge(url, operation.operationName);
        // The caller may have unsubscribed during the challenge; then nothing is sent again or
        // reported.
        if (isUnsubscribed) return;
        if (outcome !== 'verified') {
          if (outcome === 'cancelled') this.#report('cancelled');
          // The refusal arrives as an ordinary result with errors, as if this link weren't there,
          // and not as a failure of the stream.
          observer.next({ data: null, errors });
          return observer.complete();
        }
        this.#report('success');
        // `waitFor` is started without being awaited, so an error thrown while sending must be
        // passed on here or the caller would wait forever.
        try {
          // The retry is watched like the first attempt, so a new challenge makes the operation
          // wait again.
          send();
        } catch (error) {
          this.#report('failed');
          observer.error(error);
        }
      };

      send();
      return () => {
        isUnsubscribed = true;
        stopAttempt();
      };
    });
  }

  #startOrAwaitChallenge(url: string, operationName: string): Promise<Outcome> {
    if (this.#current) return this.#current.outcome;
    let settle: (outcome: Outcome) => void = () => {};
    const outcome = new Promise<Outcome>((resolve) => {
      settle = resolve;
    });
    // Must be set before the listeners are told, since they read the challenge from here.
    this.#current = { url, operationName, outcome, settle };
    this.identityClient.analyticEventCoordinator.emitEvent({
      type: 'identity_mobile_trust_challenge_started',
    });
    this.#tellListeners();
    return outcome;
  }

  #finalize(outcome: Outcome) {
    const ended = this.#current;
    // Ending a challenge twice, or when there is none, has no effect.
    if (!ended) return;
    // Cleared before the waiting operations resume, so that a retry that is challenged again
    // starts a new challenge and doesn't join the finished one.
    this.#current = undefined;
    this.#tellListeners();
    if (outcome === 'aborted')
      this.identityClient.observabilityClient.logger.warn({
        tags: ['TrustChallengeLink', 'aborted'],
        message: 'TrustChallengeLink reset while challenge in flight',
      });
    ended.settle(outcome);
  }

  #tellListeners() {
    for (const listener of this.#listeners)
      try {
        listener();
      } catch (error) {
        this.identityClient.observabilityClient.logger.warn({
          tags: ['TrustChallengeLink', 'notify'],
          message: 'TrustChallengeLink listener threw',
          error,
        });
      }
  }

  #report(result: 'success' | 'cancelled' | 'failed') {
    this.identityClient.analyticEventCoordinator.emitEvent({
      type: 'identity_mobile_trust_challenge',
      observePayload: { attributes: { result } },
    });
  }
}
