import { alert } from '../alert/alert';
import { keepSettings } from '../simulator/setting';
import type { Permission, Permissions } from './permissions';
import { permissionAnswer, refused, permissions as statuses } from './simulatedPermissions';

const questions: Record<Permission, string> = {
  camera: 'Allow Ledgora to take pictures?',
  notifications: 'Allow Ledgora to send you notifications?',
  storage: 'Allow Ledgora to save files on this phone?',
};

const ask = (permission: Permission) =>
  new Promise<boolean>((resolve) =>
    alert(questions[permission], undefined, [
      { text: "Don't allow", onPress: () => resolve(false) },
      { text: 'Allow', onPress: () => resolve(true) },
    ]),
  );

export const permissions: Permissions = {
  check: async (permission) => statuses.get()[permission],
  async request(permission) {
    if (statuses.get()[permission] !== 'denied') return statuses.get()[permission];
    const answer = permissionAnswer.get();
    const allowed = answer === 'ask' ? await ask(permission) : answer === 'allow';
    const status = allowed ? 'granted' : refused.get().includes(permission) ? 'blocked' : 'denied';
    if (!allowed) refused.set([...refused.get(), permission]);
    statuses.set({ ...statuses.get(), [permission]: status });
    // Otherwise the user would have to answer again after each reload.
    if (answer === 'ask') keepSettings('permissions', 'refusedPermissions');
    return status;
  },
};
statuses.subscribe((now) => {
  refused.set(refused.get().filter((permission) => now[permission] !== 'granted'));
});
