import { isToravelAdminHost } from '@ledgora/identity';
import { MobileBridgeWebView, type MobileBridgeWebViewProps } from '@ledgora/mobile-bridge';
import { Observability } from '@ledgora/observability';
import { getShopHandle } from '#components/links';
import { useActiveShop } from '#core/business';
import { ADMIN_WEB_HOST } from '#core/settings';
import { useMobileBridge } from './useMobileBridge';
import { useReauthConfig } from './useReauthConfig';
import { useWebViewClient } from './useWebViewClient';

/** What a page says when it has done its work, for example `{ operation: 'transactionDisputeComplete' }`. */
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
  /** Below the shop in the admin, without a slash at its beginning: "vendrix-ledgora/terms/banking". */
  path?: string;
  /** A whole address, which goes before the path. */
  url?: string;
  /** Shows the web view with this id; otherwise the screen gets one of its own. */
  webviewClientId?: string;
  /** Stays, whatever the page calls itself. */
  defaultHeaderTitle?: string;
  disableMobileBridgeHeader?: boolean;
  /** The header begins below the edge of a sheet. */
  sheet?: boolean;
  bottomTabBarHeight?: number;
  onOperation?(message: PageOperation): void;
  /** Hears all that the page says, word for word, in place of `onOperation`. */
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
            // The app store and a shop's own pages have no say in the bank's business.
            if (isToravelAdminHost(client.pageUrl())) readOperation(text, onOperation);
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
