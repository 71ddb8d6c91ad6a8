export type Permission = 'camera' | 'notifications' | 'storage';

/**
 * "denied" can still be asked for, "blocked" only be changed in the system's settings. "limited"
 * counts as granted; "unavailable" says that this phone has no such thing.
 */
export type PermissionStatus = 'granted' | 'limited' | 'denied' | 'blocked' | 'unavailable';

export interface Permissions {
  /** The present status, without asking anybody. */
  check(permission: Permission): Promise<PermissionStatus>;
  /** Lets the system ask, where it still may. */
  request(permission: Permission): Promise<PermissionStatus>;
}
export declare const permissions: Permissions;
