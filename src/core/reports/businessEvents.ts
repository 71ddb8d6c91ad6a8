import { Observability } from '@ledgora/observability';
import { getInstallId } from '@ledgora/platform';
import { BUILD_IDENTIFIER, OS_VERSION, PLATFORM } from '#core/settings';
import { sendEvent } from './velotrax';

type Id = string | number | null | undefined;
type ActionResult = 'success' | 'failure' | 'cancelled';

interface Ids {
  /** The subject id of the signed-in user. */
  identityUuid?: string;
  shopId?: Id;
  businessId?: Id;
}
interface SessionIds extends Ids {
  sessionId?: string;
}

const phone = { platform: PLATFORM, systemVersion: OS_VERSION, buildId: BUILD_IDENTIFIER };

const isEmpty = (id: Id) => id === undefined || id === null || id === '';
/** An id that isn't a number is sent as null. */
const numberOf = (id: Id) => (isEmpty(id) ? Number.NaN : Number(id));

function report(event: string, payload: Record<string, unknown>) {
  sendEvent(`ledgora_mobile_${event}`, { timestamp: Date.now(), ...phone, ...payload });
}

/**
 * Placeholders for ids that aren't known yet: such events may be sent before a user has signed in.
 */
const knownIds = ({ identityUuid, shopId, businessId }: Ids) => ({
  identityUuid: identityUuid ?? 'unknown',
  shopId: isEmpty(shopId) ? 0 : Number(shopId),
  businessId: businessId ?? 'unknown',
});

const numericIds = ({ shopId, businessId }: Ids) => ({
  shopId: numberOf(shopId),
  businessId: numberOf(businessId),
});

const sessionIds = (ids: SessionIds) => ({
  ...numericIds(ids),
  identityUuid: ids.identityUuid ?? 'unknown',
  sessionId: ids.sessionId ?? 'unknown',
});

export const reportMFAPushCodeFormOpened = (ids: Ids) =>
  report('mfa_push_code_form_opened/1.0', knownIds(ids));
export const reportMFAPushCodeFallBackInitiated = (ids: Ids) =>
  report('mfa_push_fallback_initiated/1.0', knownIds(ids));
export const reportMFAPushCodeReceived = (ids: Ids) =>
  report('mfa_push_code_received/1.0', knownIds(ids));

export function reportScreenView(view: {
  shopId: Id;
  businessId: Id;
  sessionId: string;
  screenName: string;
  notificationType?: unknown;
  deviceId?: unknown;
}) {
  report('screen_view/1.1', { ...view, shopId: numberOf(view.shopId) });
}

export function reportNotificationOpenedApp(
  notification: Ids & { notificationType?: string; shopDomain?: string },
): Promise<void> {
  const { shopId } = notification;
  return reportWithDeviceId('push_notification_opened_app/1.0', {
    ...notification,
    shopId: isEmpty(shopId) ? undefined : Number(shopId),
  });
}

export function reportNotificationSettingUpdate(
  setting: Ids & { pushMobile: boolean; notificationType: string },
): Promise<void> {
  return reportWithDeviceId('notification_toggled/1.0', { ...setting, ...knownIds(setting) });
}

/** Callers don't wait for it. If the install id can't be read, only this event is lost. */
async function reportWithDeviceId(event: string, payload: Record<string, unknown>) {
  const timestamp = Date.now();
  try {
    report(event, { ...payload, timestamp, deviceId: await getInstallId() });
  } catch (error) {
    Observability.logger.warn({
      tags: ['velotrax', 'reportWithDeviceId'],
      message: `Failed to read the device id for ${event}`,
      error,
    });
  }
}

interface WalletCard extends SessionIds {
  cardId: Id;
}

const walletCard = (card: WalletCard) => ({
  ...card,
  ...numericIds(card),
  cardId: numberOf(card.cardId),
});

export const reportAddToWalletPressed = (card: WalletCard) =>
  report('add_to_wallet_pressed/1.0', walletCard(card));

export const reportAddToWalletCompleted = ({
  failureError,
  ...card
}: WalletCard & { failureError?: string }) =>
  report('add_to_wallet_completed/1.0', { ...walletCard(card), error: failureError });

export function reportExternalAccountLink(
  link: SessionIds & {
    externalAccountId?: string;
    actionResult: ActionResult;
    errorMessage?: string;
  },
) {
  report('external_account_link/2.0', { ...link, ...sessionIds(link) });
}

export function reportExternalAccountRelink(
  relink: SessionIds & {
    originalExternalAccountId: string;
    newExternalAccountId?: string;
    isNewAccount: boolean;
    actionResult: ActionResult;
    errorMessage?: string;
  },
) {
  report('external_account_relink/1.0', { ...relink, ...sessionIds(relink) });
}

export function reportACHPull(
  pull: SessionIds & {
    bankAccountId: string;
    externalAccountId: string;
    amount: number;
    originatedInboundTransferId?: string;
    actionSuccess: boolean;
    errorMessage?: string;
  },
) {
  report('ach_pull/2.0', { ...pull, ...sessionIds(pull) });
}

export function reportCreateTransfer({
  transferSuccess,
  errorMessage,
  ...transfer
}: SessionIds & {
  originatedTransferId?: Id;
  transferSuccess: boolean;
  amount: number;
  payeeId: Id;
  payeeType: string;
  errorMessage?: string;
}) {
  report('create_transfer/2.0', {
    ...transfer,
    ...numericIds(transfer),
    sessionId: transfer.sessionId || 'unknown',
    originatedTransferId: Number(transfer.originatedTransferId) || undefined,
    payeeId: numberOf(transfer.payeeId),
    actionSuccess: transferSuccess,
    error: errorMessage,
  });
}

interface SecretShown extends SessionIds {
  /** In seconds, with two decimals at most. */
  duration: number;
  /** Any status but "success" is reported as "error". */
  status: string;
}

const secretShown = (shown: SecretShown) => ({
  ...shown,
  ...numericIds(shown),
  identityUuid: shown.identityUuid || undefined,
  sessionId: shown.sessionId ?? '',
  status: shown.status === 'success' ? 'success' : 'error',
});

export const reportViewAccountNumbers = (shown: SecretShown) =>
  report('view_account_numbers/1.0', secretShown(shown));
export const reportViewCardNumber = (shown: SecretShown & { error?: string }) =>
  report('view_card_number/1.0', secretShown(shown));

export function reportExternalAccountDelete(
  removal: SessionIds & {
    accountType: 'external_account' | 'payee';
    accountId: string;
    actionSuccess: boolean;
    errorMessage?: string;
  },
) {
  report('external_account_delete/2.0', { ...removal, ...sessionIds(removal) });
}

interface FeedReport {
  identityUuid: string;
  businessId: Id;
  sessionId: string;
  /** Identifies the request that loaded the feed. */
  feedRequestIdentifier: string;
}

export function reportNowFeedLoaded(
  load: FeedReport & {
    items: readonly { analyticsKey: string; itemId: string; position: number }[];
    durationMs: number;
    isRefetch: boolean;
    hadError: boolean;
  },
) {
  report('now_feed_loaded/1.0', {
    ...load,
    items: JSON.stringify(load.items),
    itemCount: load.items.length,
    durationMs: Math.round(load.durationMs),
  });
}

interface FeedItemReport extends FeedReport {
  analyticsKey: string;
  itemId: string;
  /** The position in the feed, counted from 0. */
  position: number;
}

export function reportNowFeedItemViewSession(
  session: FeedItemReport & {
    viewStartedAt: number;
    viewEndedAt: number;
    endReason: 'scrolled_out' | 'screen_blurred' | 'app_backgrounded' | 'unmounted' | 'refetched';
  },
) {
  const durationMs = session.viewEndedAt - session.viewStartedAt;
  report('now_feed_item_view_session/1.0', { ...session, durationMs });
}

export function reportNowFeedItemInteraction(
  interaction: FeedItemReport & {
    interactionType: 'press' | 'dismiss' | 'action_success' | 'action_cancelled';
    /** The action that the press started. */
    action?: string;
    errorMessage?: string;
  },
) {
  const errorMessage = interaction.errorMessage?.slice(0, 256);
  report('now_feed_item_interaction/1.0', { ...interaction, errorMessage });
}
