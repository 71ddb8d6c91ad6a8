import { createSetting } from '../simulator/setting';

/**
 * Who signs in when nobody sits in front of a browser, as in Jest. In a page, people and tests
 * fill in the identity service's own form.
 */
export const login = createSetting<
  { email: string; password: string } | 'cancel' | 'deny' | 'noBrowser'
>(null, 'cancel');
