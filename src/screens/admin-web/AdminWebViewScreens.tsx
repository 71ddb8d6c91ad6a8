import type { NewScreen } from '@ledgora/mobile-bridge';
import type { ScreenProps } from '#core/navigation';
import { AdminWebView } from './AdminWebView';

/**
 * Parameters from the bridge, for screens that it opens, or the path of a page that the app opens
 * itself.
 */
export interface AdminWebViewParams extends Partial<NewScreen> {
  defaultHeaderTitle?: string;
  isMobileBridgeLibraryEnabled?: boolean;
}

interface TitledPage {
  route: { params: { path: string; defaultHeaderTitle: string } };
}

/** A page whose title the app knows. */
export const AdminWebViewPageScreen = ({ route: { params } }: TitledPage) => (
  <AdminWebView path={params.path} defaultHeaderTitle={params.defaultHeaderTitle} />
);

export function AdminWebViewScreen({
  route: { name, params = {} },
}: ScreenProps<'AdminWebView' | 'AdminWebViewModal'>) {
  return (
    <AdminWebView
      beforeRemove={params.beforeRemove}
      defaultHeaderTitle={params.defaultHeaderTitle}
      disableLoaderTimeout={params.disableLoaderTimeout}
      disableInitialLoader={name === 'AdminWebViewModal'}
      modal={params.modal}
      onLayout={params.onLayout}
      path={params.path}
      pullToRefreshEnabled={params.pullToRefreshEnabled}
      webviewClientId={params.webviewClientId}
      sheet={false}
    />
  );
}
