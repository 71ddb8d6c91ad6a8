import { automated } from '../simulator/automated';
import { createSetting } from '../simulator/setting';
import type { Permission, PermissionStatus } from './permissions';

export const permissions = createSetting<Readonly<Record<Permission, PermissionStatus>>>(
  'permissions',
  { camera: 'denied', notifications: 'denied', storage: 'denied' },
);
/** Like the phone, it asks again after the first refusal, but not after the second. */
export const refused = createSetting<readonly Permission[]>('refusedPermissions', []);
/** What happens when the app requests a permission: "ask" shows a prompt. */
export const permissionAnswer = createSetting<'ask' | 'allow' | 'deny'>(
  'permissionAnswer',
  automated ? 'allow' : 'ask',
);
