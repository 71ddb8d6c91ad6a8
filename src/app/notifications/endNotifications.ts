import { pushMessages } from '@ledgora/platform';
import { FORMER_PUSH_TOKEN_KEY, getItem, removeItem, saveItem } from '#core/storage';

/** Dismisses the notifications of a user who signs out, and deletes the push token, so that no more arrive. */
export async function endNotifications(): Promise<void> {
  // Without a connection the token stays, and the app may be closed before there is one.
  await saveItem(FORMER_PUSH_TOKEN_KEY, true).catch(() => {});
  await pushMessages.forget();
  await removeItem(FORMER_PUSH_TOKEN_KEY);
}

/** Deletes the push token of the previous user, if that has failed when they signed out. */
export async function deleteFormerPushToken(): Promise<void> {
  if (await getItem(FORMER_PUSH_TOKEN_KEY)) await endNotifications();
}
