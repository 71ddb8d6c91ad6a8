import { createSetting } from '../simulator/setting';
import type { NumberFormat } from './locale';

/** Language tags in the order of preference; null for the browser's. */
export const locales = createSetting<readonly string[] | null>('locales', null);
/** Null for the separators of the first language. */
export const numberFormat = createSetting<NumberFormat | null>('numberFormat', null);
