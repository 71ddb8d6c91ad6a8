export { LegalTranslations } from './LegalTranslations';
