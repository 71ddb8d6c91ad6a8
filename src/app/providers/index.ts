export { AurelinProvider } from './AurelinProvider';
export { I18nContextProvider } from './I18nContextProvider';
