/** What a feature keeps of a person and forgets when they sign out. */
export interface SignOutTask {
  /** What the log says when it fails; the others run all the same. */
  tags: string[];
  message: string;
  run(): unknown;
}

const tasks = new Set<SignOutTask>();

/** Registers a feature's task; route records do it, since every one of them is read at start. */
export function onSignOut(task: SignOutTask): () => void {
  tasks.add(task);
  return () => void tasks.delete(task);
}

export const signOutTasks = (): readonly SignOutTask[] => [...tasks];
