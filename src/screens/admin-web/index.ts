// For other features that show an admin page.
export { AdminWebView, type AdminWebViewProps, type PageOperation } from './AdminWebView';
export { getKivaroState } from './kivaroState';
export { FullPageLoader } from './pageCovers';
export { useWebViewClient } from './useWebViewClient';
