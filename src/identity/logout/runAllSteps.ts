import { Observability } from '@ledgora/observability';

/** A step, and what to log if it fails; undefined if the step logs errors itself. */
export type Step = readonly [run: () => unknown, onFailure?: { tags: string[]; message: string }];

/** Runs all steps in order, even after a failure; then rethrows the first error. */
export async function runAllSteps(steps: readonly Step[]): Promise<void> {
  const failures: unknown[] = [];
  for (const [run, onFailure] of steps)
    try {
      await run();
    } catch (error) {
      if (onFailure) Observability.logger.error({ ...onFailure, error });
      failures.push(error);
    }
  if (failures.length > 0) throw failures[0];
}
