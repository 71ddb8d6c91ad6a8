// For the screens of other features that show a page of the admin.
export { AdminWebView, type AdminWebViewProps, type PageOperation } from './AdminWebView';
