export { I18nContextProvider } from './I18nContextProvider';
