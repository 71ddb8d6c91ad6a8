import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { inputScript } from '@ledgora/mobile-bridge';
import { Observability } from '@ledgora/observability';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useActiveShop, useReloadBusiness } from '#core/business';
import { type ScreenProps, useOwnScreen } from '#core/navigation';
import { AdminWebView, type PageOperation } from '#screens/admin-web';
import { buildFundaraLineKycPath } from './kycPath';
import { kycStrings } from './strings';
import { useForgetBusiness } from './useForgetBusiness';

/** The admin page on which the business owner's identity is verified. */
export function FundaraLineKycScreen({ route }: ScreenProps<'FundaraLineKyc'>) {
  const [i18n] = useI18n(kycStrings);
  const { bottom } = useSafeAreaInsets();
  const { activeShop } = useActiveShop();
  const { close } = useOwnScreen();
  const forgetBusiness = useForgetBusiness();
  const reloadBusiness = useReloadBusiness();
  const isComplete = useRef(false);

  const checkShop = useEffectEvent(() => {
    if (activeShop) return;
    Observability.logger.warn({
      tags: ['FundaraLineKyc'],
      message: 'Cannot launch Fundara Line KYC webview without an active shop',
    });
    Observability.meter.increment({ name: 'fundara_line_kyc_missing_active_shop' });
    close();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each shop is looked at
  useEffect(() => checkShop(), [activeShop]);

  function finish({ operation }: PageOperation) {
    if (operation !== 'fundaraLineKycComplete' || isComplete.current) return;
    isComplete.current = true;
    Observability.meter.increment({ name: 'fundara_line_kyc_complete' });
    forgetBusiness();
    reloadBusiness.current();
    close();
  }

  if (!activeShop) return <Box flex={1} />;
  return (
    <Box flex={1}>
      <Box flex={1}>
        <AdminWebView
          bottomTabBarHeight={bottom}
          path={buildFundaraLineKycPath(route.params.inquiryReference)}
          pullToRefreshEnabled={false}
          injectedJavascriptOnPageLoad={inputScript}
          defaultHeaderTitle={i18n.translate('webviewTitle')}
          onOperation={finish}
        />
      </Box>
      <Box height={bottom} backgroundColor="surface-elevated-strong" />
    </Box>
  );
}
