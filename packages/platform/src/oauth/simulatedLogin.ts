import { createSetting } from '../simulator/setting';

/**
 * Who signs in where there is no browser, as in Jest. In a browser, users and tests fill in the
 * identity service's own form.
 */
export const login = createSetting<
  { email: string; password: string } | 'cancel' | 'deny' | 'noBrowser'
>(null, 'cancel');
