export * from './identityContext';
export { onSignOut, signOutTasks } from './signOut';
export { useSessionId } from './useSessionId';
