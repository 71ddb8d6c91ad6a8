import { Observability } from '@ledgora/observability';

/** One thing to do, and what the log says when it fails; a step that logs by itself needs nothing. */
export type Step = readonly [run: () => unknown, onFailure?: { tags: string[]; message: string }];

/** Runs all steps in order, whatever becomes of the earlier ones; then fails with the first failure. */
export async function everyStep(steps: readonly Step[]): Promise<void> {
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
