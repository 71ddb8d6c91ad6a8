import type { ApolloCache } from '@apollo/client';
import { Observability } from '@ledgora/observability';
import { uuid } from '@ledgora/platform';
import { useState } from 'react';
import type { UpdateNotificationSettingMutation, ValtrioNotificationSettingsQuery } from '#api';
import {
  useUpdateNotificationSettingMutation,
  useValtrioNotificationSettingsQuery,
} from '#api/banking/settings';
import { useScreenData } from '#components/screen-data';
import { reportNotificationSettingUpdate, useSessionIds } from '#core/reports';
import type { Notification } from '#core/schema';
import { askBank, type BankFailure, lastWriteWins, lookUp, retryOnce } from '#core/submission';

type Business = NonNullable<ValtrioNotificationSettingsQuery['business']>;
type Settings = NonNullable<Business['notificationSettings']>;

/** Writes the changed setting to the cached list of the business. */
function keepSetting(
  cache: ApolloCache<unknown>,
  business: Business,
  answer?: UpdateNotificationSettingMutation | null,
) {
  const changed = answer?.upsertNotificationSetting?.notificationSetting;
  if (!changed) return;
  cache.modify<Business>({
    id: cache.identify(business),
    fields: {
      // The list may not contain this setting yet.
      notificationSettings: (settings) => [
        ...(settings as Settings).filter(({ type }) => type !== changed.type),
        { __typename: 'NotificationSetting', type: changed.type, pushMobile: changed.pushMobile },
      ],
    },
  });
}

function logFailure({ error, graphQLErrors }: BankFailure) {
  if (!error && !graphQLErrors) return;
  const message = 'Update notification settings mutation failed';
  Observability.logger.error({
    tags: ['NotificationSettings', 'handleSwitch'],
    message,
    error: error instanceof Error ? error : new Error(message),
    metadata: graphQLErrors && { graphQLErrors },
  });
}

/**
 * While a change is being sent, its switch shows the user's choice; after that, the bank's value.
 */
export function useNotificationSettings() {
  const { identityUuid } = useSessionIds();
  const query = useValtrioNotificationSettingsQuery({ fetchPolicy: 'cache-and-network' });
  const business = useScreenData(
    query,
    // Without the settings the switches can't be shown.
    ({ business }) =>
      business?.notificationSettings && {
        ...business,
        notificationSettings: business.notificationSettings,
      },
  );
  const [update] = useUpdateNotificationSettingMutation();
  // Kept outside the cache, which the answer to an earlier press also changes.
  const [pressed, setPressed] = useState<{ [Type in Notification]?: boolean }>({});
  const [hasFailed, setFailed] = useState(false);

  /** Sends one change and returns its outcome. If the answers got lost, the bank's list decides. */
  async function change(shown: Business, type: Notification, pushMobile: boolean) {
    const answer = await lookUp(
      await retryOnce(() =>
        askBank(
          () =>
            update({
              variables: { clientMutationId: uuid(), type, pushMobile },
              update: (cache, { data }) => keepSetting(cache, shown, data),
            }),
          ({ notificationSetting }) => notificationSetting,
        ),
      ),
      async () => {
        const { data } = await query.refetch();
        return data.business?.notificationSettings?.find(
          (one) => one.type === type && one.pushMobile === pushMobile,
        );
      },
    );
    if (answer.status === 'done') {
      // Replaces a list that was requested before the change and would arrive after it.
      void query.refetch().catch(() => {});
      void reportNotificationSettingUpdate({
        notificationType: type,
        pushMobile,
        identityUuid,
        businessId: shown.id,
        shopId: shown.ownerId,
      });
    } else if (answer.status !== 'cancelled') logFailure(answer);
    return answer.status;
  }

  async function handleSwitch(type: Notification, pushMobile: boolean) {
    if (business.status !== 'ready') return;
    const { data: shown } = business;
    setFailed(false);
    setPressed((before) => ({ ...before, [type]: pushMobile }));
    const status = await lastWriteWins(`alert ${shown.id} ${type}`).send(() =>
      change(shown, type, pushMobile),
    );
    // A newer press has replaced this one, and shows its own outcome.
    if (!status) return;
    setPressed((before) => ({ ...before, [type]: undefined }));
    if (status === 'refused' || status === 'unclear') setFailed(true);
  }

  return {
    business,
    /** The user's choices that the bank hasn't confirmed yet. */
    pressed,
    /** True until the next press. */
    hasFailed,
    handleSwitch,
  };
}
