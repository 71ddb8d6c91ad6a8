export { EmptyState, type EmptyStateProps } from './EmptyState';
export { EmptyStateWithAction, type EmptyStateWithActionProps } from './EmptyStateWithAction';
