import { NavigationHandler } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { http, phone, useOnAppRefocus, useOnNetworkBack } from '@ledgora/platform';
import { type PropsWithChildren, useEffect, useRef, useState } from 'react';
import { ErrorState } from '#components/error-state';
import { useLinking } from '#components/links';
import { Screen } from '#components/screen';
import { useOptionalJorv } from '#core/reports';
import { BANKING_SERVICE_HOST, BUILD_IDENTIFIER, BUNDLE_IDENTIFIER } from '#core/settings';
import { whenNavigationUnblocked } from '#core/submission';
import { isOlder } from './isOlder';
import { providerStrings } from './strings';

const HOUR_MS = 60 * 60 * 1000;

/**
 * Shows the update page instead of the app if the banking service no longer supports this version.
 */
export function RequiredUpgrade({ children }: PropsWithChildren) {
  const [isTooOld, setTooOld] = useState(false);
  const lastAnswer = useRef(0);
  const isAsking = useRef(false);

  async function check() {
    if (isAsking.current || Date.now() - lastAnswer.current < HOUR_MS) return;
    isAsking.current = true;
    try {
      const answer = await http.fetch(
        `https://${BANKING_SERVICE_HOST}/public/mobile_client_min_version`,
      );
      if (!answer.ok) throw new Error(`Status ${answer.status}`);
      const minimum = (await answer.json())[phone.os];
      lastAnswer.current = Date.now();
      if (typeof minimum !== 'string') return;
      // Waits, since a user who doesn't see the result of a payment would pay again.
      await whenNavigationUnblocked();
      setTooOld(isOlder(BUILD_IDENTIFIER.split('-')[0] ?? '', minimum));
    } catch (error) {
      Observability.logger.warn({
        tags: ['RequiredUpgrade', 'check'],
        message: 'Failed to ask for the minimum version',
        error,
      });
    } finally {
      isAsking.current = false;
    }
  }
  const firstCheck = useRef(check);
  useEffect(() => void firstCheck.current(), []);
  useOnAppRefocus(() => void check());
  useOnNetworkBack(() => void check());

  return isTooOld ? <RequiredUpgradeScreen /> : children;
}

function RequiredUpgradeScreen() {
  const [i18n] = useI18n(providerStrings);
  const { openURL } = useLinking();
  const jorv = useOptionalJorv();
  useEffect(() => {
    jorv?.trackScreenView({ screenName: 'RequiredUpgrade' });
    NavigationHandler.onNavigationOccurred({ routes: [{ name: 'RequiredUpgrade' }] });
  }, [jorv]);
  return (
    <Screen>
      <ErrorState
        icon="download"
        title={i18n.translate('RequiredUpgrade.title')}
        description={i18n.translate('RequiredUpgrade.description')}
        action={{
          label: i18n.translate('RequiredUpgrade.action'),
          trackingName: 'RequiredUpgradeButton',
          onPress: () =>
            openURL(`https://play.google.com/store/apps/details?id=${BUNDLE_IDENTIFIER}`),
        }}
      />
    </Screen>
  );
}
