export type Permission = 'camera' | 'notifications' | 'storage';

/**
 * "denied" can be requested again, "blocked" can only be changed in the system's settings.
 * "limited" counts as granted. "unavailable" means that the phone doesn't have the feature.
 */
export type PermissionStatus = 'granted' | 'limited' | 'denied' | 'blocked' | 'unavailable';

export interface Permissions {
  /** Returns the current status, without a prompt. */
  check(permission: Permission): Promise<PermissionStatus>;
  /** Shows the system's prompt, if the system still allows it. */
  request(permission: Permission): Promise<PermissionStatus>;
}
export declare const permissions: Permissions;
