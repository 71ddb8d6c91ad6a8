import { useI18n } from '@ledgora/i18n';
import { getInstallId } from '@ledgora/platform';
import {
  createContext,
  type PropsWithChildren,
  type RefObject,
  use,
  useEffect,
  useRef,
  useState,
} from 'react';
import { useBankingApolloClient } from '#api';
import { CreatePushCodeChallengeDocument } from '#api/banking/device';
import { useDialog } from '#components/dialogs';
import { type Cover, useShowToast } from '#components/toasts';
import { useIdentityContext } from '#core/account';
import { useMFAVelotrax } from '#core/reports';
import { identityStrings } from '../strings';
import { useMFAPushCodeContext } from './MFAPushCodeProvider';
import {
  logStep,
  PushAuthorization,
  type PushAuthorizationHandlers,
  type PushAuthorizationSurroundings,
} from './PushAuthorization';
import { useEnrollTrustedDevice } from './useEnrollTrustedDevice';

type Start = (handlers: PushAuthorizationHandlers) => void;
const PushAuthorizationRefContext = createContext<RefObject<Start | undefined> | undefined>(
  undefined,
);

/** Lets the API clients start the flow, which is mounted below them. */
export const usePushAuthorizationStartRef = () => use(PushAuthorizationRefContext);

export function PushAuthorizationSetup({ children }: PropsWithChildren) {
  const start = useRef<Start>(undefined);
  return <PushAuthorizationRefContext value={start}>{children}</PushAuthorizationRefContext>;
}

export function PushAuthorizationBinder() {
  const { startPushAuthorization } = usePushAuthorization();
  const start = usePushAuthorizationStartRef();
  // Set during render: the screens below send their first requests before effects run here.
  if (start) start.current = startPushAuthorization;
  return null;
}

export function usePushAuthorization() {
  const surroundings = useRef<PushAuthorizationSurroundings>(undefined);
  surroundings.current = useSurroundings();
  const [flow] = useState(
    () => new PushAuthorization(() => surroundings.current as PushAuthorizationSurroundings),
  );
  const { mfaPushResult } = useMFAPushCodeContext();

  useEffect(() => {
    if (mfaPushResult) flow.receive(mfaPushResult.value);
  }, [flow, mfaPushResult]);
  const { sessionId } = useIdentityContext();
  useEffect(() => {
    if (!sessionId) flow.abandon();
  }, [flow, sessionId]);
  useEffect(() => flow.open(), [flow]);
  return { startPushAuthorization: flow.start };
}

function useSurroundings(): PushAuthorizationSurroundings {
  const [i18n] = useI18n(identityStrings);
  const { coverApp } = useShowToast();
  const { showDialog, hideDialog } = useDialog();
  const { submitVelotraxEvent } = useMFAVelotrax();
  const { setMfaPushResult } = useMFAPushCodeContext();
  const { enrollTrustedDevice } = useEnrollTrustedDevice();
  const client = useBankingApolloClient();
  const cover = useRef<Cover>(undefined);

  return {
    async requestCode(session) {
      setMfaPushResult(undefined);
      const deviceId = await getInstallId();
      logStep('createPushCode', 'Sending push code challenge', { session, deviceId });
      const { data, errors = [] } = await client.mutate({
        mutation: CreatePushCodeChallengeDocument,
        variables: { input: { deviceId } },
        errorPolicy: 'all',
      });
      const isDeviceNotTrusted = errors.some(
        ({ extensions }) => extensions?.code === 'TRUSTED_DEVICE_MISMATCH',
      );
      const userErrorCount = data?.createPushCodeChallenge?.userErrors.length ?? 0;
      logStep('createPushCode', 'Push code challenge response', {
        session,
        isDeviceNotTrusted,
        userErrorCount,
        hasErrors: errors.length > 0,
      });
      return { isTrusted: !isDeviceNotTrusted && userErrorCount === 0 };
    },
    showWaiting() {
      cover.current?.end();
      cover.current = coverApp(i18n.translate('pushAuthorization.pending.title'));
    },
    showVerifying() {
      const hasToastRef = !!cover.current;
      logStep('isFulfilled', 'Push code fulfilled', { hasCode: true, hasToastRef });
      cover.current?.updateMessage(i18n.translate('pushAuthorization.pending.verifying'));
      logStep('isFulfilled', 'Updated toast to verifying', { hasToastRef });
    },
    hideWaiting: () => cover.current?.end(),
    askWhatNext: ({ retry, reAuthenticate, cancel }) =>
      showDialog({
        title: i18n.translate('pushAuthorization.timeout.title'),
        body: i18n.translate('pushAuthorization.timeout.body'),
        layout: 'vertical',
        actions: [
          {
            label: i18n.translate('pushAuthorization.timeout.retry'),
            variant: 'primary',
            onPress: retry,
          },
          {
            label: i18n.translate('pushAuthorization.timeout.reAuthenticate'),
            variant: 'tertiary',
            onPress: reAuthenticate,
          },
          {
            label: i18n.translate('pushAuthorization.timeout.cancel'),
            variant: 'tertiary',
            onPress: cancel,
          },
        ],
      }),
    hideQuestion: hideDialog,
    reportFallback: () => submitVelotraxEvent('MFAPushCodeFallBackInitiated'),
    trustThisPhone: enrollTrustedDevice,
  };
}
