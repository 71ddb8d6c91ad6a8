import { createSetting } from '../simulator/setting';
import type { NumberFormat } from './locale';

/** Language tags in the order of preference; none of its own while the browser's hold. */
export const locales = createSetting<readonly string[] | null>('locales', null);
/** None of its own while the first language's separators hold. */
export const numberFormat = createSetting<NumberFormat | null>('numberFormat', null);
