import type { IdentityStorage } from './storage/identityStorage';

export const IDENTITY_CLOCK_SKEW_RESILIENCY_EXPERIMENT = 'identityClockSkewResiliency';

/** All flags that may be in the phone's secure storage. */
export const identityExperiments = [
  'testExperiment',
  'experimentA',
  'experimentB',
  'experimentC',
  'simplifiedMobileTokens',
  'blockStoreAndroidWriteEnabled',
  IDENTITY_CLOCK_SKEW_RESILIENCY_EXPERIMENT,
  'trustChallengeEnabled',
] as const;

/** Flags that change how the identity client works, stored on the phone. */
export class Experiments {
  private readonly experiments = new Map<string, boolean>();

  constructor(private readonly storage: IdentityStorage) {}

  setExperiment(name: string, isOn: boolean) {
    this.experiments.set(name, isOn);
    this.storage.setItem(name, String(isOn)).catch(() => {});
  }

  async getExperiment(name: string): Promise<boolean> {
    if (!this.experiments.has(name)) {
      const stored = await this.storage.getItem(name);
      if (!this.experiments.has(name)) this.experiments.set(name, stored === 'true');
    }
    return this.experiments.get(name) ?? false;
  }

  /** Undefined, which means off, until the flag has been read from storage. The first call starts reading. */
  getExperimentSync(name: string): boolean | undefined {
    const known = this.experiments.get(name);
    if (known === undefined) this.getExperiment(name).catch(() => {});
    return known;
  }

  getAllExperimentNames = () => [...this.experiments.keys()];
}
