export { useUnsavedChangesAlert } from './useUnsavedChangesAlert';
export { useUnsavedChangesGuard } from './useUnsavedChangesGuard';
