import { alert } from '../alert/alert';
import type { Permission, Permissions } from './permissions';
import { permissionAnswer, permissions as statuses } from './simulatedPermissions';

const questions: Record<Permission, string> = {
  camera: 'Allow Ledgora to take pictures?',
  notifications: 'Allow Ledgora to send you notifications?',
  storage: 'Allow Ledgora to save files on this phone?',
};

/** Like the system, which asks again after the first refusal and never after the second. */
const refused = new Set<Permission>();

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
    const status = allowed ? 'granted' : refused.has(permission) ? 'blocked' : 'denied';
    if (!allowed) refused.add(permission);
    statuses.set({ ...statuses.get(), [permission]: status });
    return status;
  },
};
statuses.subscribe((now) => {
  for (const permission of refused) if (now[permission] === 'granted') refused.delete(permission);
});
