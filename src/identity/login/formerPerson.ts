import type { Account } from '@ledgora/identity';
import { Observability } from '@ledgora/observability';
import { sha256 } from '@ledgora/platform';
import { getItem, LAST_PERSON_KEY, removeTransientKeys, saveItem } from '#core/storage';
import { everyStep } from '../logout/everyStep';
import { signOutSteps } from '../logout/useLogout';

/** Whether the phone may still hold what belongs to somebody else: only a full logout leaves nothing. */
export async function followsSomebodyElse({ userInfo }: Account): Promise<boolean> {
  const former = await getItem<string>(LAST_PERSON_KEY).catch(() => undefined);
  return !!former && former !== (await sha256(userInfo.sub));
}

/**
 * Whoever used the phone last may have left without a finished logout: the app was closed while it
 * waited, or nobody unlocked their account. What they left goes before somebody else comes in.
 */
export async function forgetFormerPerson({ userInfo }: Account): Promise<void> {
  try {
    const person = await sha256(userInfo.sub);
    const former = await getItem<string>(LAST_PERSON_KEY);
    if (former === person) return;
    if (former) await everyStep([...signOutSteps(), [removeTransientKeys]]);
    await saveItem(LAST_PERSON_KEY, person);
  } catch (error) {
    Observability.logger.error({
      tags: ['forgetFormerPerson'],
      message: 'Exception removing what belongs to the former person',
      error,
    });
  }
}
