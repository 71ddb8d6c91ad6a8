export { useUnsavedChangesAlert } from './useUnsavedChangesAlert';
