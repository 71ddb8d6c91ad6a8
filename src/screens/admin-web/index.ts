// What other features need to show a page of the admin.
export { AdminWebView, type AdminWebViewProps, type PageOperation } from './AdminWebView';
export { getKivaroState } from './kivaroState';
export { FullPageLoader } from './pageCovers';
export { useWebViewClient } from './useWebViewClient';
