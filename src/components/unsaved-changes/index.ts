export { type Undo, useFormGuard } from './useFormGuard';
export { useUnsavedChangesAlert } from './useUnsavedChangesAlert';
