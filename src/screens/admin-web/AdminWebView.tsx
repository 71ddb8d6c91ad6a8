import { isToravelAdminHost } from '@ledgora/identity';
import {
  INPUT_MESSAGE,
  MobileBridgeWebView,
  type MobileBridgeWebViewProps,
} from '@ledgora/mobile-bridge';
import { Observability } from '@ledgora/observability';
import { getShopHandle } from '#components/links';
import { useActiveShop } from '#core/business';
import { ADMIN_WEB_HOST } from '#core/settings';
import { useMobileBridge } from './useMobileBridge';
import { useReauthConfig } from './useReauthConfig';
import { useWebViewClient } from './useWebViewClient';

/**
 * A message from a page that has finished, for example `{ operation: 'transactionDisputeComplete'
 * }`.
 */
export interface PageOperation {
  operation?: string;
  [field: string]: unknown;
}

type HandedOn =
  | 'pullToRefreshEnabled'
  | 'disableLoaderTimeout'
  | 'disableInitialLoader'
  | 'disableKeyboardOffset'
  | 'injectedJavascriptOnPageLoad'
  | 'modal'
  | 'onLayout'
  | 'beforeRemove'
  | 'deeplinkHandlers';

export interface AdminWebViewProps extends Pick<MobileBridgeWebViewProps, HandedOn> {
  /**
   * The path below the shop in the admin, without a leading slash: "vendrix-ledgora/terms/banking".
   */
  path?: string;
  /** A complete address, used instead of the path. */
  url?: string;
  /** Shows the web view with this id; otherwise the screen gets one of its own. */
  webviewClientId?: string;
  /** The title, even if the page sets another one. */
  defaultHeaderTitle?: string;
  disableMobileBridgeHeader?: boolean;
  /** The header begins below the edge of a sheet. */
  sheet?: boolean;
  bottomTabBarHeight?: number;
  onOperation?(message: PageOperation): void;
  /** Gets every message of the page as text, instead of `onOperation`. */
  onMessage?(text: string): void;
}

/**
 * Shows a page of the admin, signed in, with a native header, in any screen of the root stack:
 *
 *     <AdminWebView
 *       path={`finance/disputes/${id}`}
 *       pullToRefreshEnabled={false}
 *       onOperation={({ operation }) => operation === 'transactionDisputeComplete' && finish()}
 *     />
 */
export function AdminWebView(props: AdminWebViewProps) {
  const { path, url, webviewClientId, onMessage, onOperation, ...handedOn } = props;
  const { activeShop } = useActiveShop();
  const address = url || (path && activeShop && adminAddress(activeShop.shopDomain, path));
  const client = useWebViewClient(webviewClientId, Boolean(url || path));
  const mobileBridge = useMobileBridge(props, client);
  const reauthFlowConfig = useReauthConfig(client);

  if (!client) return mobileBridge.loadingComponent;
  return (
    <MobileBridgeWebView
      {...handedOn}
      key={client.id}
      client={client}
      mobileBridge={mobileBridge}
      url={address || undefined}
      reauthFlowConfig={reauthFlowConfig}
      onMessage={
        onMessage ??
        (onOperation &&
          ((text) => {
            const { screenManager } = client.flowManager;
            if (text === INPUT_MESSAGE) return screenManager.noteInput(true);
            // Messages from the app store and a shop's own pages are ignored, since they aren't the
            // bank's.
            if (!isToravelAdminHost(client.pageUrl())) return;
            readOperation(text, (message) => {
              // The page has sent what was entered.
              if (message.operation) screenManager.noteInput(false);
              onOperation(message);
            });
          }))
      }
    />
  );
}

const adminAddress = (shopDomain: string, path: string) =>
  `https://${ADMIN_WEB_HOST}/store/${getShopHandle(shopDomain)}/${path}`;

function readOperation(text: string, onOperation: (message: PageOperation) => void) {
  let message: PageOperation | undefined;
  try {
    message = JSON.parse(text);
  } catch (error) {
    Observability.logger.error({
      tags: ['AdminWebView', 'onMessage'],
      message: 'Exception parsing JSON in event data',
      metadata: { rawData: text },
      error,
    });
  }
  if (message) onOperation(message);
}
