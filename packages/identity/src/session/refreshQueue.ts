import type { Account } from '../account';
import { IdentityAccessToken } from '../tokens';

const buildRefreshDescriptor = ({ session }: Account, forceRefresh: boolean) =>
  `refresh-oauth-${session.id}-forceRefresh=${forceRefresh}`;

type Job = () => Promise<IdentityAccessToken>;

/** Runs refreshes one at a time. Callers that request the same refresh share it. */
export class ThreadSafeTokenRefresh {
  private readonly pendingJobs = new Map<string, Promise<IdentityAccessToken>>();

  getIdentityAccessTokenRefreshOperationIfQueued = (account: Account, forceRefresh: boolean) =>
    this.pendingJobs.get(buildRefreshDescriptor(account, forceRefresh));

  async addIdentityAccessTokenRefreshToQueue({
    account,
    forceRefresh,
    job,
  }: {
    account: Account;
    forceRefresh: boolean;
    job: Job;
  }): Promise<IdentityAccessToken> {
    const descriptor = buildRefreshDescriptor(account, forceRefresh);
    const pending = this.pendingJobs.get(descriptor);
    if (pending) {
      const token = await pending;
      if (token instanceof IdentityAccessToken) return token;
      throw new Error('Expected Promise<IdentityAccessToken> but got a different type');
    }
    const running = this.enqueueJobAndWaitForAllPendingJobs(job).finally(() =>
      this.pendingJobs.delete(descriptor),
    );
    this.pendingJobs.set(descriptor, running);
    return running;
  }

  private async enqueueJobAndWaitForAllPendingJobs(job: Job): Promise<IdentityAccessToken> {
    const earlier = [...this.pendingJobs.values()];
    if (earlier.length === 0) return job();
    await Promise.allSettled(earlier);
    // Retried once: the previous refresh may have replaced the tokens that this one has read.
    return job().catch(job);
  }
}
