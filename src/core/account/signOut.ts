/** Clears a feature's personal data when the user signs out. */
export interface SignOutTask {
  /** Logged with the message when `run` fails. The other tasks still run. */
  tags: string[];
  message: string;
  /** After a crash nothing is deleted, since the same user is expected back. */
  run(options: { deleteSensitiveData: boolean }): unknown;
}

const tasks = new Set<SignOutTask>();

/** Registers a feature's task. Route records call it, since all of them are loaded at start. */
export function onSignOut(task: SignOutTask): () => void {
  tasks.add(task);
  return () => void tasks.delete(task);
}

export const signOutTasks = (): readonly SignOutTask[] => [...tasks];
