import { automated } from '../simulator/automated';
import { createSetting } from '../simulator/setting';
import type { Permission, PermissionStatus } from './permissions';

export const permissions = createSetting<Readonly<Record<Permission, PermissionStatus>>>(
  'permissions',
  { camera: 'denied', notifications: 'denied', storage: 'denied' },
);
/** Like the system, which asks again after the first refusal and never after the second. */
export const refused = createSetting<readonly Permission[]>('refusedPermissions', []);
/** What happens when the app asks for a permission: "ask" shows the system's question. */
export const permissionAnswer = createSetting<'ask' | 'allow' | 'deny'>(
  'permissionAnswer',
  automated ? 'allow' : 'ask',
);
