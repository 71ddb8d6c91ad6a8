import type { ApolloCache } from '@apollo/client';
import { Observability } from '@ledgora/observability';
import { uuid } from '@ledgora/platform';
import type { UpdateNotificationSettingMutation, ValtrioNotificationSettingsQuery } from '#api';
import {
  useUpdateNotificationSettingMutation,
  useValtrioNotificationSettingsQuery,
} from '#api/banking/settings';
import { useScreenData } from '#components/screen-data';
import { reportNotificationSettingUpdate, useSessionIds } from '#core/reports';
import type { Notification } from '#core/schema';

type Business = NonNullable<ValtrioNotificationSettingsQuery['business']>;
type Settings = NonNullable<Business['notificationSettings']>;

/** Changes the one setting among those that the phone knows of the business. */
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
      // The bank may never have been told of this one.
      notificationSettings: (settings) => [
        ...(settings as Settings).filter(({ type }) => type !== changed.type),
        { __typename: 'NotificationSetting', type: changed.type, pushMobile: changed.pushMobile },
      ],
    },
  });
}

/** An answer that names no setting has changed none, even if it tells of no error. */
function isChanged(answer?: UpdateNotificationSettingMutation | null) {
  const { notificationSetting, userErrors } = answer?.upsertNotificationSetting ?? {};
  return !!notificationSetting && userErrors?.length === 0;
}

function logFailure(error: unknown, metadata?: Record<string, unknown>) {
  const message = 'Update notification settings mutation failed';
  Observability.logger.error({
    tags: ['NotificationSettings', 'handleSwitch'],
    message,
    error: error instanceof Error ? error : new Error(message),
    metadata,
  });
}

/** A switch shows its new value at once, and the bank's again when that refuses the change. */
export function useNotificationSettings() {
  const { identityUuid } = useSessionIds();
  const query = useValtrioNotificationSettingsQuery();
  const business = useScreenData(
    query,
    // Without the settings nobody knows which of them are on.
    ({ business }) =>
      business?.notificationSettings && {
        ...business,
        notificationSettings: business.notificationSettings,
      },
  );
  const [update, latest] = useUpdateNotificationSettingMutation();

  async function handleSwitch(type: Notification, pushMobile: boolean) {
    if (business.status !== 'ready') return;
    const { data: shown } = business;
    const clientMutationId = uuid();
    try {
      const { data, errors } = await update({
        variables: { clientMutationId, type, pushMobile },
        optimisticResponse: {
          upsertNotificationSetting: {
            clientMutationId,
            notificationSetting: { type, pushMobile },
            userErrors: [],
          },
        },
        update: (cache, { data }) => keepSetting(cache, shown, data),
      });
      if (errors?.length) logFailure(undefined, { graphQLErrors: errors });
      if (isChanged(data))
        void reportNotificationSettingUpdate({
          notificationType: type,
          pushMobile,
          identityUuid,
          businessId: shown.id,
          shopId: shown.ownerId,
        });
    } catch (error) {
      logFailure(error);
      // The change may have reached the bank, and only its answer got lost.
      query.refetch().catch(() => {});
    }
  }

  return {
    business,
    /** Speaks of the latest change alone. */
    hasFailed: latest.called && !latest.loading && !isChanged(latest.data),
    handleSwitch,
  };
}
