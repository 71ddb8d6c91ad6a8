export { EmptyState, type EmptyStateProps } from './EmptyState';
export { EmptyStateWithAction } from './EmptyStateWithAction';
