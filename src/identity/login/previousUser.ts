import type { Account } from '@ledgora/identity';
import { Observability } from '@ledgora/observability';
import { sha256 } from '@ledgora/platform';
import { getItem, LAST_PERSON_KEY, saveItem } from '#core/storage';
import { forgetFormerUser } from '../logout/useLogout';

/** Whether the phone may still have another user's data: only a full logout removes everything. */
export async function isDifferentUser({ userInfo }: Account): Promise<boolean> {
  const former = await getItem<string>(LAST_PERSON_KEY).catch(() => undefined);
  return !!former && former !== (await sha256(userInfo.sub));
}

/**
 * Removes another user's data before this one is signed in. It may be left if the app was closed during a logout,
 * or their account was never unlocked.
 */
export async function forgetPreviousUser({ userInfo }: Account): Promise<void> {
  try {
    const person = await sha256(userInfo.sub);
    const former = await getItem<string>(LAST_PERSON_KEY);
    if (former === person) return;
    if (former) await forgetFormerUser();
    await saveItem(LAST_PERSON_KEY, person);
  } catch (error) {
    Observability.logger.error({
      tags: ['forgetFormerPerson'],
      message: 'Exception removing what belongs to the former person',
      error,
    });
  }
}
